import { Capacitor } from '@capacitor/core'
import { downloadFile } from './http'
import { layOver } from './overlay'
import { askPermissions } from './permissions'
import { phone, type PhoneError } from './phone'
import { platform } from './system'

export interface PictureInfo { path: string, width: number, height: number }

const load = (source: string) => new Promise<HTMLImageElement>((resolve, reject) => {
  const image = new Image()
  image.onload = () => resolve(image)
  image.onerror = () => reject({ errMsg: 'getImageInfo:fail' } satisfies PhoneError)
  image.src = source
})

/** Path of a local copy of a picture. Browsers don't export a canvas that contains pictures from other hosts. */
const localPath = async (source: string) => {
  if (/^(blob|data):/.test(source)) return source
  const { statusCode, tempFilePath } = await downloadFile({ url: source })
  if (statusCode !== 200) throw { errMsg: 'downloadFile:fail' } satisfies PhoneError
  return tempFilePath
}

/** Size of a picture, and path of a local copy. */
export const imageInfo = async (source: string): Promise<PictureInfo> => {
  const path = await localPath(source)
  const { naturalWidth: width, naturalHeight: height } = await load(path)
  return { path, width, height }
}

export const loadPicture = async (source: string) => load(await localPath(source))

/** Turns bytes into a local picture file; rejects when they aren't a picture. */
export const pictureFile = async (bytes: ArrayBuffer) => {
  const { path } = await imageInfo(URL.createObjectURL(new Blob([bytes], { type: 'image/png' })))
  return path
}

const exportCanvas = (canvas: HTMLCanvasElement, type: string, quality?: number) => new Promise<Blob>((resolve, reject) => {
  canvas.toBlob((blob) => blob ? resolve(blob) : reject({ errMsg: 'canvasToTempFilePath:fail' } satisfies PhoneError), type, quality)
})

/** Exports a canvas as a local picture file. */
export const canvasToFile = async (canvas: HTMLCanvasElement, type = 'image/png', quality?: number) => {
  const blob = await exportCanvas(canvas, type, quality)
  return { path: URL.createObjectURL(blob), size: blob.size }
}

/** Converts a picture into a JPEG of this size, cropped around its centre; `quality` from 0 to 100. */
export const compressImage = async (source: string, { width, height, quality }: { width: number, height: number, quality: number }) => {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  const picture = await loadPicture(source)
  const scale = Math.max(width / picture.naturalWidth, height / picture.naturalHeight)
  const [drawnWidth, drawnHeight] = [picture.naturalWidth * scale, picture.naturalHeight * scale]
  pen.drawImage(picture, (width - drawnWidth) / 2, (height - drawnHeight) / 2, drawnWidth, drawnHeight)
  const { path, size } = await canvasToFile(canvas, 'image/jpeg', quality / 100)
  return { target: path, size, width, height }
}

export const asDataUrl = async (path: string) => {
  const blob = await (await fetch(path)).blob()
  return new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.readAsDataURL(blob)
  })
}

/** Puts a picture into the phone's album; a browser downloads it. Rejects with a `PhoneError`. */
export const saveToAlbum = async (source: string) => {
  const path = await localPath(source)
  if (!Capacitor.isNativePlatform()) {
    Object.assign(document.createElement('a'), { href: path, download: `lumenda-${Date.now()}` }).click()
    return
  }
  const { granted } = await askPermissions(['WRITE_EXTERNAL_STORAGE'])
  if (!granted.length) throw { errMsg: 'saveImageToPhotosAlbum:fail auth deny' } satisfies PhoneError
  const { Media } = await import('@capacitor-community/media')
  try {
    // Uses the app's own album, because Android requires one.
    const albumIdentifier = platform === 'android' ? (await Media.getAlbumsPath()).path : undefined
    await Media.savePhoto({ path: await asDataUrl(path), albumIdentifier })
  } catch (error) {
    const isRefusal = /permission|denied|access/i.test(String((error as PhoneError).message))
    throw { errMsg: isRefusal ? 'saveImageToPhotosAlbum:fail auth deny' : 'saveImageToPhotosAlbum:fail' } satisfies PhoneError
  }
}

/** Opens the app's settings in the system; resolves when the user returns. */
export const openPermissionSettings = () => new Promise<void>((resolve) => {
  if (!phone.permissions) return resolve()
  const back = () => {
    if (document.hidden) return
    document.removeEventListener('visibilitychange', back)
    resolve()
  }
  document.addEventListener('visibilitychange', back)
  phone.permissions.openSettings()
})

/** Shows pictures in full screen, to swipe and to zoom. `onLongPress` gets the index of the pressed picture. */
export const previewImages = async (urls: string[], start = 0, onLongPress?: (index: number) => void) => {
  const { default: viewer } = await import('./PictureViewer.vue')
  await layOver(viewer, { urls, start, onLongPress })
}

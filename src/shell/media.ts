import { Capacitor } from '@capacitor/core'
import { topPage } from './pages'
import { askPermissions, reportRefusal } from './permissions'
import type { PhoneError } from './phone'
import { withoutNotes } from './photos'
import { keepScreenOn } from './screen'
import { platform } from './system'

export interface PickedFile {
  /** URL of the file for pictures, players and uploads; valid as long as the app runs. */
  path: string
  name: string
  size: number
  type: string
}

export interface PickOptions {
  /** Accepted file type, such as "image/*" or "video/*". */
  accept: string
  count?: number
  source?: 'camera' | 'album'
  /** Scales larger pictures down to this width or height, in pixels. */
  longestSide?: number
  /** Longest duration of a video, in seconds. */
  longest?: number
}

/** Removes a photo's metadata; a photo that can't be parsed stays as it is. */
const pickedPhoto = async (file: Blob, name: string) => picked(await withoutNotes(file).catch(() => file), name)
const picked = (file: Blob, name: string): PickedFile => ({ path: URL.createObjectURL(file), name, size: file.size, type: file.type })
const nothing: PhoneError = { errMsg: 'chooseFile:fail cancel' }

/** In pixels: photos are scaled down to this width, because those of most phones are twice as wide and load slowly. Long screenshots stay legible. */
const mostWidth = 2000

/** Picks pictures with the camera plug-in on phones: after a permission dialog, a web view no longer opens its own file chooser. */
const pickPictures = async ({ count, source, longestSide }: PickOptions) => {
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
  await reportRefusal(source === 'camera' ? 'camera' : 'photos')
  const size = { width: longestSide ?? mostWidth, height: longestSide, quality: 90 }
  try {
    const photos = source === 'camera'
      ? [await Camera.getPhoto({ resultType: CameraResultType.Uri, source: CameraSource.Camera, ...size })]
      : (await Camera.pickImages({ limit: count, ...size })).photos
    return await Promise.all(photos.map(async ({ webPath, format }) => pickedPhoto(await (await fetch(webPath!)).blob(), `picture.${format}`)))
  } catch (error) {
    throw /cancel/i.test(String(error)) ? nothing : { errMsg: `chooseFile:fail ${error}` } satisfies PhoneError
  }
}

/** File inputs whose dialog is open. Without a reference, the browser may garbage-collect an input, and the user's choice is lost. */
const waiting = new Set<HTMLInputElement>()

const pickByBrowser = ({ accept, count = 1, source }: PickOptions) => new Promise<File[]>((resolve, reject) => {
  const input = document.createElement('input')
  waiting.add(input)
  Object.assign(input, { type: 'file', accept, multiple: count > 1, ...source === 'camera' && { capture: 'environment' } })
  input.onchange = () => resolve([...input.files!].slice(0, count))
  input.oncancel = () => reject(nothing)
  input.click()
  // An iPhone converts a video before it returns the file. Older Android phones don't report that the user has closed the album without a choice.
  if (platform === 'ios') keepScreenOn('album', true)
}).finally(() => {
  waiting.clear()
  keepScreenOn('album', false)
})

const prepare = async (file: File, { accept, longest }: PickOptions) => {
  if (!accept.startsWith('video/')) return pickedPhoto(file, file.name)
  const film = await (await import('./films')).lighten(file, longest)
  return picked(film, film.name)
}

/** Lets the user pick files, removes location data and compresses videos. If none is picked, rejects with an `errMsg` that contains "cancel". */
export const pickFiles = async (options: PickOptions): Promise<PickedFile[]> => {
  // Marks the page as filled in: picking a file counts, because the page may have no text field.
  const page = topPage()
  if (page) page.isWritten = true
  if (options.source === 'camera') await askPermissions(['CAMERA'])
  const isPicture = options.accept.startsWith('image/')
  if (Capacitor.isNativePlatform() && isPicture) return pickPictures({ count: 1, ...options })
  const files = await pickByBrowser(options)
  return Promise.all(files.map((file) => prepare(file, options)))
}

/** Plays a short sound; errors are ignored. */
export const playSound = (url: string) => void new Audio(url).play().catch(() => {})

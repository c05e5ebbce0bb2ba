import { Capacitor } from '@capacitor/core'
import { topPage } from './pages'
import { askPermissions } from './permissions'
import type { PhoneError } from './phone'
import { withoutNotes } from './photos'

export interface PickedFile {
  /** Address of the file for pictures, players and uploads; it lasts as long as the app runs. */
  path: string
  name: string
  size: number
  type: string
}

export interface PickOptions {
  /** Such as "image/*" or "video/*". */
  accept: string
  count?: number
  source?: 'camera' | 'album'
  /** The most seconds that a film may last. */
  longest?: number
}

/** A photo goes without the camera's notes; one that can't be read goes as it is. */
const pickedPhoto = async (file: Blob, name: string) => picked(await withoutNotes(file).catch(() => file), name)
const picked = (file: Blob, name: string): PickedFile => ({ path: URL.createObjectURL(file), name, size: file.size, type: file.type })
const nothing: PhoneError = { errMsg: 'chooseFile:fail cancel' }

/** A web view opens no file chooser once the system has asked something in between: the camera's plug-in does. */
const pickPictures = async ({ count, source }: PickOptions) => {
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
  try {
    const photos = source === 'camera'
      ? [await Camera.getPhoto({ resultType: CameraResultType.Uri, source: CameraSource.Camera, quality: 90 })]
      : (await Camera.pickImages({ limit: count, quality: 90 })).photos
    return await Promise.all(photos.map(async ({ webPath, format }) => pickedPhoto(await (await fetch(webPath!)).blob(), `picture.${format}`)))
  } catch (error) {
    throw /cancel/i.test(String(error)) ? nothing : { errMsg: `chooseFile:fail ${error}` } satisfies PhoneError
  }
}

/** Fields that wait for their files: the browser may clear away one that nobody holds, and the choice with it. */
const waiting = new Set<HTMLInputElement>()

const pickByBrowser = ({ accept, count = 1, source }: PickOptions) => new Promise<File[]>((resolve, reject) => {
  const input = document.createElement('input')
  waiting.add(input)
  Object.assign(input, { type: 'file', accept, multiple: count > 1, ...source === 'camera' && { capture: 'environment' } })
  input.onchange = () => resolve([...input.files!].slice(0, count))
  input.oncancel = () => reject(nothing)
  input.click()
}).finally(() => waiting.clear())

const prepare = async (file: File, { accept, longest }: PickOptions) => {
  if (!accept.startsWith('video/')) return pickedPhoto(file, file.name)
  const film = await (await import('./films')).lighten(file, longest)
  return picked(film, film.name)
}

/** Lets the user pick files, takes out of them where they were made, and makes films smaller; rejects with a `PhoneError` that says "cancel" when none was picked. */
export const pickFiles = async (options: PickOptions): Promise<PickedFile[]> => {
  // There are forms of nothing but pictures.
  const page = topPage()
  if (page) page.isWritten = true
  if (options.source === 'camera') await askPermissions(['CAMERA'])
  const isPicture = options.accept.startsWith('image/')
  if (Capacitor.isNativePlatform() && isPicture) return pickPictures({ count: 1, ...options })
  const files = await pickByBrowser(options)
  return Promise.all(files.map((file) => prepare(file, options)))
}

/** Plays a short sound; one that can't be played is left out. */
export const playSound = (url: string) => void new Audio(url).play().catch(() => {})

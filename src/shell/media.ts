import { askPermissions } from './permissions'
import type { PhoneError } from './phone'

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
}

/** Lets the user pick files; rejects with a `PhoneError` that says "cancel" when none was picked. */
export const pickFiles = async ({ accept, count = 1, source = 'album' }: PickOptions): Promise<PickedFile[]> => {
  if (source === 'camera') await askPermissions(['CAMERA'])
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: count > 1, ...source === 'camera' && { capture: 'environment' } })
  return new Promise((resolve, reject) => {
    const end = () => {
      const files = [...input.files ?? []].slice(0, count)
      if (!files.length) return reject({ errMsg: 'chooseFile:fail cancel' } satisfies PhoneError)
      resolve(files.map((file) => ({ path: URL.createObjectURL(file), name: file.name, size: file.size, type: file.type })))
    }
    input.onchange = end
    input.oncancel = end
    input.click()
  })
}

/** Plays a short sound; one that can't be played is left out. */
export const playSound = (url: string) => void new Audio(url).play().catch(() => {})

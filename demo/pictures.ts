/** All pictures that the demo server sends to the app. Each is drawn when it is first requested. */
import { appPicture } from './pictures/app'
import { mallPicture } from './pictures/mall'
import type { Picture } from './pictures/shapes'
import { bell } from './pictures/sound'

export { motifOf, motifs } from './pictures/motifs'

const decode = (text: string) => {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

const drawn = new Map<string, Picture>()
const once = (path: string, draw: () => Picture) => {
  const picture = drawn.get(path) ?? draw()
  drawn.set(path, picture)
  return picture
}

/** The picture at a path below `/mobile/` or `/images/`. Below `/images/`, the query `?t=` adds a headline to the picture. */
export const picture = (path: string): Picture => once(path, () => {
  const [address, query = ''] = path.split(/\?(.*)/s)
  const [, folder, name] = /^\/?(mobile|images)\/(.*)$/s.exec(decode(address)) ?? ['', 'images', address]
  return folder === 'mobile' ? appPicture(name) : mallPicture(name, decode(/(?:^|&)t=([^&]*)/.exec(query)?.[1] ?? ''))
})

/** Sound of a new message, the only sound of the app. */
export const voice = (path: string): Picture => once(path, bell)

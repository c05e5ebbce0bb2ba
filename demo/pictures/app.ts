/** The app's own pictures, below `/mobile/`. */
import { games } from './games'
import { grounds, likelyGround } from './grounds'
import { iconNames, knownIcon, likelyIcon } from './looks'
import { scenes } from './scenes'
import { own, type Picture } from './shapes'

const drawings: Record<string, () => Picture> = { ...scenes, ...grounds, ...games }

/** Every name that has a picture of its own. */
export const appNames = [...iconNames, ...Object.keys(drawings)]

const last = (name: string) => name.slice(name.lastIndexOf('/') + 1)
/** Drawings by file name alone, for requests with a different folder. */
const elsewhere = new Map(Object.keys(drawings).map((name) => [last(name), drawings[name]]))

const likely = (name: string): Picture => {
  if (/empty|no_|none/.test(name)) return scenes['store/no_content']()
  if (/loading/.test(name)) return scenes.loading_more()
  if (/avatar|head/.test(name)) return scenes['user/member-avatar']()
  if (/bg|back(ground|drop)|banner/.test(name)) return likelyGround()
  return likelyIcon(name)
}

/** Draws the picture at a path below `/mobile/`. The file extension doesn't matter. */
export const appPicture = (path: string): Picture => {
  const name = path.replace(/\.\w+$/, '')
  return (own(drawings, name) ?? (iconNames.includes(name) ? undefined : elsewhere.get(last(name))))?.() ?? knownIcon(name) ?? likely(name)
}

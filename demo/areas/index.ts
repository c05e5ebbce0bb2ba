import type { Endpoints } from '../answer'
import type { Actions } from '../director'
import type { Mall } from '../mall'
import * as codes from './codes'
import * as login from './login'
import * as member from './member'
import * as seller from './seller'
import * as settings from './settings'

/** A domain of the mall: a file of this folder with these exports. */
interface Area {
  endpoints?: Endpoints
  /** Sets the area's fields of the mall; runs at the start and at each reset. */
  seed?: (mall: Mall) => void
  /** What a test or the demo page can make happen. */
  actions?: Actions
  /** Listens to the chat's or the live rooms' sockets, once. */
  sockets?: (mall: Mall) => void
}

/** Seeded in this order. */
export const areas: Area[] = [
  settings,
  member,
  seller,
  login,
  codes,
]

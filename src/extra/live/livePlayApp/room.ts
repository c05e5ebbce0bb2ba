import { inject, type InjectionKey } from 'vue'
import type { Id } from '@/api/goods'
import type { LiveGoods } from '@/api/liveGoods'
import type { RoomDetail } from '@/api/liveRoom'
import { readJson } from '@/utils/attempt'
import type { LiveCartSummary } from './cartSummary'

/**
 * What the parts inside a live room know of it and can ask of it. The page provides it; a part takes it with
 * `useLiveRoom()`, hears of moments and socket events, and never meets a room but the one on the screen.
 *
 * The page places two parts of `commerce/`:
 *   RoomCommerce.vue   over all rooms, once: goods panel, cart sheet, lucky bag. Exposes `RoomCommerce`.
 *   liveGoodsCard.vue  inside the current room's slide: the goods that the anchor shows.
 */

export type RoomStatus = 'loading' | 'loading_request' | 'playable' | 'checking' | 'waiting' | 'ended' | 'deleted' | 'banned' | 'error'

/** One of the rooms that the viewer can swipe to. */
export interface LiveQueueItem {
  live_id: number
  /** Names this stay of the room: one that comes back is another. */
  queueKey: string
  liveDetail: Partial<RoomDetail>
  /** The mall has answered, or failed to. */
  loaded: boolean
  roomStatus: RoomStatus
  statusTitle: string
  statusMessage: string
  isReplay: boolean
  /** How many watch, and like it: "--" until the mall has told, then as the socket tells. */
  viewers: number | string
  likes: number | string
  /** The viewer's own likes, each a heart that rises. */
  given: number
}

export interface RoomMoments {
  /** The mall has told of the room anew: `liveDetail` is fresh, a running lucky bag in it. */
  detail: void
  /** The room has come on the screen, or is there again after a break; it need not play. */
  activate: void
  /** The page shows again; the room is being read anew meanwhile. */
  return: void
  /** A finger begins to swipe: what lies over the room closes at once. */
  drag: void
  /** The viewer has left the room, or (`hasEnded`) its live is over: then the cart's summary stays. */
  close: { hasEnded: boolean }
  /** Another page covers this one, or the app is in the background. */
  hide: void
  /** The socket is about to close; what is sent now still goes out. */
  disconnect: void
}

export interface LiveRoom {
  readonly currentLive: LiveQueueItem | undefined
  /** 1 an ordinary store, 2 a same-city one, 0 not known yet. */
  readonly currentShopType: number
  readonly currentAuthorFollow: boolean
  readonly pageVisible: boolean
  readonly isConnected: boolean
  /** Whoever has read or changed the live cart puts its new summary here. */
  cart: LiveCartSummary
  /** Set by the goods panel: puts a goods into the live cart, once its specs are chosen. */
  addToLiveCart?: (goods: LiveGoods) => void
  /** Set by the goods panel: the cart's entry hides meanwhile. */
  goodsPanelVisible: boolean
  /** Set by whoever shows the goods card: the comments make room for it. */
  goodsCardVisible: boolean
  /** Ends with the calling component. */
  on: <Name extends keyof RoomMoments>(moment: Name, listener: (value: RoomMoments[Name]) => void) => void
  /** Hears an event of the live socket, in every connection; ends with the calling component. */
  hear: (event: string, listener: (payload: unknown) => void) => void
  /** False when there is no connection; nothing is sent then. */
  send: (event: string, payload: Record<string, unknown>) => boolean
  /** Asks a guest to log in; the login leads back to the room that the page was opened with. */
  goLogin: () => void
  /** Follows the anchor unless the viewer does already; `currentAuthorFollow` tells when it is done. */
  followAnchor: () => Promise<void>
  /** Sends a comment; true once it has been accepted, false when it was refused or the connection closed before. */
  comment: (text: string) => Promise<boolean>
  /** Opens the chat with the room's store; true when the chat has opened. */
  toKefu: () => boolean
  /** Writes a failure to the console. */
  logError: (context: string, error: unknown) => void
}

/** What the page asks of the goods panel, the cart sheet and the lucky bag. */
export interface RoomCommerce {
  /** The goods button at the room's foot. */
  openGoods: () => void
  openCart: () => void
  /** A live order has been paid: close the panels, read cart and goods anew. */
  resetAfterLivePay: () => void
}

export const liveRoomKey: InjectionKey<LiveRoom> = Symbol('live room')
export const useLiveRoom = () => inject(liveRoomKey)!

/** A socket's record or list; it may come as JSON text, even twice encoded. Whatever else comes is an empty record. */
export const normalizeSocketPayload = <T extends object = Record<string, unknown>>(payload: unknown): Partial<T> => {
  let value = payload
  for (let pass = 0; pass < 2 && typeof value === 'string'; pass += 1) value = readJson(value)
  return typeof value === 'object' && value ? value as Partial<T> : {}
}

/** Whether an event means the room on the screen: one that names no room does. */
export const isForRoom = (room: LiveQueueItem | undefined, liveId?: Id) =>
  room !== undefined && (liveId === undefined || Number(liveId) === room.live_id)

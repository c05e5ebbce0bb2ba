import { inject, type InjectionKey } from 'vue'
import type { Id, ShopType } from '@/api/goods'
import type { LiveGoods } from '@/api/liveGoods'
import type { RoomDetail } from '@/api/liveRoom'
import { readJson } from '@/utils/attempt'
import { tidy } from '@/utils/tidy'
import type { LiveCartSummary } from './cartSummary'

/**
 * Data and functions for the components inside a live room. The page provides a `LiveRoom`; a component gets it with
 * `useLiveRoom()`. Its data and events always belong to the room on the screen.
 *
 * The page contains two components of `commerce/`:
 *   RoomCommerce.vue   over all rooms, once: goods panel, cart sheet, lucky bag.
 *   liveGoodsCard.vue  inside the current room's slide: the goods that the streamer presents.
 */

export type RoomStatus = 'loading' | 'loading_request' | 'playable' | 'checking' | 'waiting' | 'ended' | 'deleted' | 'banned' | 'error'

/** One of the rooms that the viewer can swipe to. */
export interface LiveQueueItem {
  live_id: number
  /** Unique for each visit: a room that comes back gets a new key. */
  queueKey: string
  liveDetail: Partial<RoomDetail>
  /** True once the first request for the room's data has ended, even if it failed. */
  loaded: boolean
  roomStatus: RoomStatus
  statusTitle: string
  statusMessage: string
  isReplay: boolean
  /** Number of viewers, and of likes below: "--" until loaded, then updated by the socket. */
  viewers: number | string
  likes: number | string
  /** Number of the viewer's own likes. Each new like shows a rising heart. */
  given: number
}

export interface RoomMoments {
  /** `liveDetail` has been reloaded; it includes a running lucky bag. */
  detail: void
  /** The room is loaded and on the screen, for the first time or again. It may have nothing to play. */
  activate: void
  /** The page is visible again, and the room is being reloaded. */
  return: void
  /** A swipe begins: overlays close at once. */
  drag: void
  /** The viewer has left the room. `hasEnded`: the live stream is over, and the cart's summary stays. */
  close: { hasEnded: boolean }
  /** Another page covers this one, or the app is in the background. */
  hide: void
  /** The socket is about to close; messages can still be sent. */
  disconnect: void
}

export interface LiveRoom {
  readonly currentLive: LiveQueueItem | undefined
  /** 0 until the room is loaded. */
  readonly currentShopType: ShopType | 0
  readonly currentAuthorFollow: boolean
  readonly pageVisible: boolean
  readonly isConnected: boolean
  /** Summary of the live cart, set by the component that has read or changed the cart. */
  cart: LiveCartSummary
  /** Set by `RoomCommerce`: puts goods into the live cart, after a choice of specs if necessary. */
  addToLiveCart?: (goods: LiveGoods) => void
  /** Set by the goods panel while it is open: hides the cart button. */
  goodsPanelVisible: boolean
  /** Set while the goods card shows: the comments leave space for the card. */
  goodsCardVisible: boolean
  /** Listens until the calling component is unmounted. */
  on: <Name extends keyof RoomMoments>(moment: Name, listener: (value: RoomMoments[Name]) => void) => void
  /** Listens to a socket event, also after reconnecting, until the calling component is unmounted. */
  hear: <Payload = Record<string, unknown>>(event: string, listener: (payload: Partial<Payload>) => void) => void
  /** Sends a message over the socket. Returns false if there is no connection. */
  send: (event: string, payload: Record<string, unknown>) => boolean
  /** Asks a guest to log in; the login leads back to the room that the page was opened with. */
  goLogin: () => void
  /** Follows the streamer unless the viewer does already; `currentAuthorFollow` then becomes true. */
  followAnchor: () => Promise<void>
  /** Sends a comment; true once it has been accepted, false when it was refused or the connection closed before. */
  comment: (text: string) => Promise<boolean>
  /** Opens the chat with the room's store; true when the chat has opened. */
  toKefu: () => boolean
}

export const liveRoomKey: InjectionKey<LiveRoom> = Symbol('live room')
export const useLiveRoom = () => inject(liveRoomKey)!

/** Reads the data of a socket event, which may be JSON text, even encoded twice. Data that is neither an object nor a list becomes an empty object. */
export const normalizeSocketPayload = <T extends object = Record<string, unknown>>(payload: unknown): Partial<T> => {
  let value = payload
  for (let pass = 0; pass < 2 && typeof value === 'string'; pass += 1) value = readJson(value)
  return typeof value === 'object' && value ? tidy(value as Partial<T>) : {}
}

/** Whether an event concerns the room on the screen; an event without a room ID always does. */
export const isForRoom = (room: LiveQueueItem | undefined, liveId?: Id) =>
  room !== undefined && (liveId === undefined || Number(liveId) === room.live_id)

/** Writes a failure to the console. The viewer gets no message. */
export const logError = (context: string, error: unknown) =>
  console.warn('[app live]', context, error instanceof Error ? error.message : error)

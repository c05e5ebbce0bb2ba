/// <reference types="vite/client" />

/** True in every build but the one for the shops: it brings the pretend phone. */
declare const __DEMO__: boolean
declare const __APP_VERSION__: string
/** The number of that edition in the phones' packages. */
declare const __APP_BUILD__: string

interface ImportMetaEnv {
  /** The mall's address, without a "/" at its end. */
  readonly VITE_MALL_HOST?: string
  /** Hosts of their own for pictures and for the sockets of chat and live rooms. */
  readonly VITE_IMAGE_HOST?: string
  readonly VITE_CHAT_URL?: string
  readonly VITE_LIVE_URL?: string
  /** The app's own id with WeChat. */
  readonly VITE_WECHAT_APP?: string
  /** The address under which WeChat comes back to the app on iOS. */
  readonly VITE_WECHAT_LINK?: string
  /** Knows the signature under updates of pages and scripts. */
  readonly VITE_UPDATE_KEY?: string
  /** Account id of the operator's WeChat mini-program. */
  readonly VITE_WECHAT_MINI_PROGRAM?: string
  /** The article through which people follow the operator's WeChat account. */
  readonly VITE_FOLLOW_ARTICLE?: string
  readonly VITE_MAP_HOST?: string
  readonly VITE_MAP_TILES?: string
  readonly VITE_MAP_JS_KEY?: string
  readonly VITE_MAP_SECURITY_CODE?: string
  readonly VITE_MAP_WEB_KEY?: string
  readonly VITE_MAP_HELPER_KEY?: string
  /** The host of the app market's links that open a store in the app. */
  readonly VITE_MARKET_LINK_HOST?: string
  /** Id of the same-city store behind the category tab's item. */
  readonly VITE_CATEGORY_TAB_STORE?: string
  /** Lines of the operator's legal information, between "|". */
  readonly VITE_LEGAL_LINES?: string
  /** Anything, once the phone builds hold the files of their push service. */
  readonly VITE_PUSH?: string
}

/** The same library without what no live room needs; it has no types of its own. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}

/** The second generation of that library, which brings no types. */
declare module 'socket.io-client-2' {
  interface OlderSocket {
    id?: string
    connected: boolean
    on(event: string, listener: (...values: unknown[]) => void): this
    emit(event: string, ...values: unknown[]): this
    open(): this
    close(): this
    onevent: (packet: { data: [event: string, ...values: unknown[]] }) => void
  }
  export default function connect(url: string, options: object): OlderSocket
}

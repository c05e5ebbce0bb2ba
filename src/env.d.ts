/// <reference types="vite/client" />

/** True in all builds except production. If true, the app loads a simulation of the phone's native features. */
declare const __DEMO__: boolean
declare const __APP_VERSION__: string
/** Build number of this version, as in the Android and iOS packages. */
declare const __APP_BUILD__: string

interface ImportMetaEnv {
  /** The mall's address, without a "/" at its end. */
  readonly VITE_MALL_HOST?: string
  /** Separate hosts for pictures, and for the sockets of chat and live rooms. */
  readonly VITE_IMAGE_HOST?: string
  readonly VITE_CHAT_URL?: string
  readonly VITE_LIVE_URL?: string
  /** Id under which the app is registered with WeChat. */
  readonly VITE_WECHAT_APP?: string
  /** Universal link through which WeChat returns to the app on iOS. */
  readonly VITE_WECHAT_LINK?: string
  /** Public key that verifies the signature of updated pages and scripts. */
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
  /** Domain of the app market's links that open a store in the app. */
  readonly VITE_MARKET_LINK_HOST?: string
  /** Id of the same-city store that a tap on the category tab opens. */
  readonly VITE_CATEGORY_TAB_STORE?: string
  /** Lines of the operator's legal information, between "|". */
  readonly VITE_LEGAL_LINES?: string
  /** Any value enables push messages. First add the push service's configuration files to the Android and iOS projects. */
  readonly VITE_PUSH?: string
}

/** A smaller build of `hls.js` without types of its own. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}

/** Version 2 of `socket.io-client`, which has no types. */
declare module 'socket.io-client-2' {
  interface OlderSocket {
    id?: string
    connected: boolean
    /** Set from the first attempt to connect until the socket is closed. */
    subs?: object[] | null
    on(event: string, listener: (...values: unknown[]) => void): this
    emit(event: string, ...values: unknown[]): this
    open(): this
    close(): this
    onevent: (packet: { data: [event: string, ...values: unknown[]] }) => void
  }
  export default function connect(url: string, options: object): OlderSocket
}

/** Hosts of the mall's servers. Builds for phones read them from `.env` files. */
const { VITE_MALL_HOST: mallHost = 'https://mall.lumenda.example', VITE_IMAGE_HOST, VITE_CHAT_URL, VITE_LIVE_URL } = import.meta.env
const testHost = typeof location === 'undefined' ? 'http://localhost' : location.origin

/** URLs of all services. A service without a host of its own uses `host`. */
const endpoints = (host: string, imageHost = host, chatUrl?: string, socketUrl?: string) => ({
  apiUrl: `${host}/`,
  chatUrl: chatUrl ?? `${host.replace(/^http/, 'ws')}/chat/`,
  socketUrl: socketUrl ?? `${host.replace(/^http/, 'ws')}/live/`,
  imageHost,
  imgUrl: `${imageHost}/mobile/`,
})

const production = endpoints(mallHost, VITE_IMAGE_HOST, VITE_CHAT_URL, VITE_LIVE_URL)
const appleLoginIcon = `${production.imgUrl}apple_icon.png`

export const productionConfig = { environment: 'production', ...production, appleLoginIcon }

/** The test configuration uses the server that the app itself was loaded from, such as the demo server. */
export const testConfig = { environment: 'test', ...endpoints(testHost), appleLoginIcon }

/** The deployment's hosts; the phone builds take theirs from `.env` files. */
const mallHost = import.meta.env.VITE_MALL_HOST ?? 'https://mall.lumenda.example'
const testHost = typeof location === 'undefined' ? 'http://localhost' : location.origin

const endpoints = (host: string) => ({
  apiUrl: `${host}/`,
  chatUrl: `${host.replace(/^http/, 'ws')}/chat/`,
  socketUrl: `${host.replace(/^http/, 'ws')}/live/`,
  imageHost: host,
  imgUrl: `${host}/mobile/`,
})

const production = endpoints(mallHost)
const appleLoginIcon = `${production.imgUrl}apple_icon.png`

export const productionConfig = { environment: 'production', ...production, appleLoginIcon }

/** The mall that serves the app itself, such as the demo mall. */
export const testConfig = { environment: 'test', ...endpoints(testHost), appleLoginIcon }

import config from '@/config'

/** The full address of a picture; the mall names most of them by their path. */
export const imageUrl = (path?: string): string => {
  if (!path || /^https?:\/\//i.test(path)) return path || config.imageHost
  return config.imageHost + (path.startsWith('/') ? path : `/${path}`)
}

/** Those that the app brings along: malls needn't have them. */
const own = new Set(['live/bag', 'live/prize', 'live/cash_prize', 'live/no_prize', 'lottery/scra_cover', 'user/my_wallet', 'save_poster', 'empty_address'])

/** The address of one of the app's own pictures. */
export const asset = (path: string): string => {
  const name = path.replace(/\.png$/, '')
  return own.has(name) ? `/static/own/${name}.svg` : config.imgUrl + path
}

/** The mall's picture; where it has none, the app's own of that name. */
export const imageOr = (path: string | undefined, own: string): string => path ? imageUrl(path) : asset(own)

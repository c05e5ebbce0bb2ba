import config from '@/config'

/** The full URL of a picture; the server gives most pictures as paths. */
export const imageUrl = (path?: string): string => {
  if (!path || /^https?:\/\//i.test(path)) return path || config.imageHost
  return config.imageHost + (path.startsWith('/') ? path : `/${path}`)
}

/** Pictures that are included in the app, as the server may not have them. */
const own = new Set(['live/bag', 'live/prize', 'live/cash_prize', 'live/no_prize', 'lottery/scra_cover', 'user/my_wallet', 'save_poster', 'empty_address'])

/** URL of a picture of the app's design, from the app itself or from the server. */
export const asset = (path: string): string => {
  const name = path.replace(/\.png$/, '')
  return own.has(name) ? `/static/own/${name}.svg` : config.imgUrl + path
}

/** URL of the given picture; by default, the URL of the app's own picture `own`. */
export const imageOr = (path: string | undefined, own: string): string => path ? imageUrl(path) : asset(own)

/** URL of a person's picture; by default, of the picture for people without one. */
export const avatar = (path?: string): string => imageOr(path, 'default/member-avatar.png')

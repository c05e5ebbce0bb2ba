import config from '@/config'

/** The full address of a picture; the mall names most of them by their path. */
export const imageUrl = (path?: string): string => {
  if (!path || /^https?:\/\//i.test(path)) return path || config.imageHost
  return config.imageHost + (path.startsWith('/') ? path : `/${path}`)
}

/** The address of one of the app's own pictures. */
export const asset = (path: string): string => config.imgUrl + path

import config from '@/config'

/** The full address of a picture; the mall names most of them by their path. */
export const imageUrl = (path?: string): string => {
  if (!path || /^https?:\/\//i.test(path)) return path || config.imageHost
  return config.imageHost + (path.startsWith('/') ? path : `/${path}`)
}

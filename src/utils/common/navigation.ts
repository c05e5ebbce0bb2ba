import { goBack, openPage, replaceAll, replacePage, returnTo, stack, storage, switchTab, tabBar } from '@/shell'

export const tabPages = () => tabBar.items.map(({ path }) => path)

/** Also true for a part of a tab page's path. */
export const isTabPage = (path: string) => tabPages().some((tab) => tab.includes(path))

/** Goes back one page, or to the home page when no other page is open. */
export const back = () => {
  if (stack.length > 1) goBack()
  else replaceAll(tabPages()[0]!)
}

/** Opens a page. If more than `most` pages are open, the new page replaces the current one. */
export const openFurther = (path: string, query?: Record<string, unknown>, most = 4) =>
  (stack.length > most ? replacePage : openPage)(path, query)

/** After a login, opens the page set by `setLoginTarget`; if none is set, the previous page. */
export const loginGoPage = () => {
  const { url, query } = storage.get<{ url?: string, query?: Record<string, unknown> }>('fromurl') ?? {}
  if (url) {
    storage.remove('fromurl')
    if (isTabPage(url)) switchTab(url)
    else returnTo(url, query)
  } else if (stack.length > 1) {
    goBack()
  } else {
    switchTab('/pages/user/user')
  }
}

type PlayerQuery = Record<string, string | number | null | undefined>

/** Replaces missing values by empty texts, which the pages of live rooms and videos expect. */
const withEmpty = (query: PlayerQuery) =>
  Object.fromEntries(Object.entries(query).map(([name, value]) => [name, value ?? '']))

export const getLivePlayPath = () => '/extra/live/livePlayApp'

/** Opens a live room by its `live_id`; other values may describe where the user found the room. */
export const livePlayNav = (query: PlayerQuery) => openPage(getLivePlayPath(), withEmpty(query))

/** Opens a short video by its `video_id`; other values may describe where the user found the video. */
export const videoPlayNav = (query: PlayerQuery) => openPage('/extra/svideo/videoPlayApp', withEmpty(query))

/** Value of a URL's query parameter, not decoded. */
export const getSceneParam = (url: string, key: string): string => {
  const pairs = (url.split('?')[1] ?? '').split('&').map((pair) => pair.split('='))
  return pairs.find(([name]) => name === key)?.[1] ?? ''
}

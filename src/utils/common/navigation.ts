import { goBack, openPage, replaceAll, replacePage, returnTo, stack, storage, switchTab, tabBar } from '@/shell'

export const tabPages = () => tabBar.items.map(({ path }) => path)

/** A shortened path counts as well. */
export const isTabPage = (path: string) => tabPages().some((tab) => tab.includes(path))

/** Back one page; from the only one to the home page. */
export const back = () => {
  if (stack.length > 1) goBack()
  else replaceAll(tabPages()[0]!)
}

/** Opens a page; far into a chain of pages it takes the place of the current one. */
export const openFurther = (path: string, query?: Record<string, unknown>, most = 4) =>
  (stack.length > most ? replacePage : openPage)(path, query)

/** Takes the user back to where the login was asked for. */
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

/** The players read a missing value as an empty text. */
const withEmpty = (query: PlayerQuery) =>
  Object.fromEntries(Object.entries(query).map(([name, value]) => [name, value ?? '']))

export const getLivePlayPath = () => '/extra/live/livePlayApp'

/** Opens a live room: `live_id`, and perhaps where it was found. */
export const livePlayNav = (query: PlayerQuery) => openPage(getLivePlayPath(), withEmpty(query))

/** Opens a short video: `video_id`, and perhaps where it was found. */
export const videoPlayNav = (query: PlayerQuery) => openPage('/extra/svideo/videoPlayApp', withEmpty(query))

/** A value of an address's query, as it stands there. */
export const getSceneParam = (url: string, key: string): string => {
  const pairs = (url.split('?')[1] ?? '').split('&').map((pair) => pair.split('='))
  return pairs.find(([name]) => name === key)?.[1] ?? ''
}

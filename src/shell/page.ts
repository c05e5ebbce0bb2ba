import { computed, inject, onScopeDispose, provide, type InjectionKey } from 'vue'
import { goBack, stack, topPage, type OpenPage, type PageHooks } from './pages'

const pageKey: InjectionKey<OpenPage> = Symbol('page')

export const providePage = (page: OpenPage) => provide(pageKey, page)

/** The open page that the calling component belongs to. */
export const useOpenPage = (): OpenPage => {
  const page = inject(pageKey, undefined) ?? topPage()
  if (!page) throw new Error('There is no page here')
  return page
}

/** The page's query values, always texts, and its title. */
export const usePage = <Q extends Record<string, string | undefined> = Record<string, string | undefined>>() => {
  const page = useOpenPage()
  const title = computed({ get: () => page.title, set: (text: string) => void (page.title = text) })
  return { path: page.path, query: page.query as unknown as Q, title }
}

const hook = <Name extends keyof PageHooks>(name: Name) => (call: PageHooks[Name]) => {
  const calls = useOpenPage().hooks[name] as Set<PageHooks[Name]>
  calls.add(call)
  onScopeDispose(() => calls.delete(call))
}

/** Runs at the first opening, at every return to the page and when the app comes to the front. */
export const onShow = hook('show')
export const onHide = hook('hide')
export const onUnload = hook('unload')
/** Runs before the page is left by going back; returning true keeps it open. */
export const onBack = hook('back')
export const onReachBottom = hook('reachBottom')
/** Runs when the page is pulled down. The indicator stays until `stopPullDownRefresh`. */
export const onPullDownRefresh = hook('pullDownRefresh')
export const onPageScroll = hook('pageScroll')
/** Runs at every tap on this tab page's item in the tab bar. */
export const onTabTap = hook('tabTap')

/** Returns a function that tells whether the user has left the calling page, by closing it or changing the tab. Pending results are then ignored. */
export const useIsLeft = () => {
  const page = useOpenPage()
  return () => !stack.includes(page)
}

/** For popups: makes the back key close the popup instead of the page. Call `hold` when the popup opens, and `release` when it closes. */
export const useCloser = () => {
  const { closers } = useOpenPage()
  let closer: (() => void) | undefined
  const release = () => {
    if (closer) closers.splice(closers.indexOf(closer), 1)
    closer = undefined
  }
  onScopeDispose(release)
  return {
    hold(close: () => void) {
      release()
      closers.push(closer = close)
    },
    release,
  }
}

/** Scrolls the current page to `scrollTop`, in px. */
export const scrollPage = (scrollTop: number, duration = 300): Promise<void> => {
  const scroller = topPage()?.scroller
  if (!scroller) return Promise.resolve()
  const start = scroller.scrollTop
  const began = performance.now()
  return new Promise((resolve) => {
    const step = (now: number) => {
      const part = duration ? Math.min((now - began) / duration, 1) : 1
      scroller.scrollTop = start + (scrollTop - start) * (1 - (1 - part) ** 3)
      if (part < 1) requestAnimationFrame(step)
      else resolve()
    }
    step(began)
  })
}

export const popupKey: InjectionKey<{ close: () => void }> = Symbol('popup')

/**
 * Lets the calling page navigate by itself, perhaps after a delay: `move(() => replacePage('/pages/index/index'), 1000)`. Until then the
 * page ignores taps, so that nothing is done twice. While another page covers the calling page, the navigation waits. If the user has
 * left the calling page, nothing happens.
 */
export const useMove = () => {
  const page = useOpenPage()
  const isLeft = useIsLeft()
  return (move: () => unknown, after = 0) => {
    const moveOn = () => {
      page.hooks.show.delete(onReturn)
      const isCovered = topPage() !== page && !isLeft()
      if (isCovered) return void page.hooks.show.add(onReturn)
      page.isLeaving = false
      if (!isLeft()) move()
    }
    // Waits until the return to this page has finished, then navigates.
    const onReturn = () => void setTimeout(moveOn)
    page.isLeaving = true
    setTimeout(moveOn, after)
  }
}

/** Like `useMove`, but goes back from the page. If the user has left the page by then, the promise never settles. */
export const useLeave = () => {
  const move = useMove()
  return (after = 0, steps = 1) => new Promise<void>((resolve) => move(() => {
    goBack(steps)
    resolve()
  }, after))
}

/** The popup layer around the calling component, if there is one. */
export const usePopup = () => inject(popupKey, undefined)

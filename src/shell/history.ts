import { onStackChange, pressBack, queryText, restorePages, stack } from './pages'

/**
 * The browser's history follows the page stack, with one entry per page, so that its back button, a reload
 * and a shared URL work. One extra entry lies below all pages, so that the back button doesn't leave the
 * app at once: the app can then close a popup or open the home page.
 */
interface Entry { index: number, pages: string[] }

let index = 0
let arrive: (() => void) | undefined
let isFollowing = false

const addressOf = (page: { path: string, query: Record<string, string> }) => page.path + queryText(page.query)
const entry = (): Entry => ({ index, pages: stack.map(addressOf) })

const goTo = (next: number) => new Promise<void>((resolve) => {
  arrive = resolve
  history.go(next - index)
  index = next
  setTimeout(resolve, 500)
})

const follow = async () => {
  if (isFollowing) return
  isFollowing = true
  await Promise.resolve()
  while (index !== stack.length) {
    if (index > stack.length) {
      await goTo(stack.length)
    } else {
      index += 1
      history.pushState(entry(), '', addressOf(stack[index - 1]!))
    }
  }
  history.replaceState(entry(), '', addressOf(stack.at(-1)!))
  isFollowing = false
}

const onPop = ({ state }: PopStateEvent) => {
  // The app and the user may go back at the same time, and the browser may report both steps as one event. `index` already includes the app's
  // step, so the difference between `index` and `next` is the user's step.
  arrive?.()
  const next = (state as Entry | null)?.index ?? 0
  const steps = index - next
  index = next
  // Lets the browser leave the app if no page is left to go back to.
  if (steps > 0 && !pressBack(steps)) history.back()
  else void follow()
}

export const startHistory = () => {
  const saved = history.state as Entry | null
  const here = location.pathname + location.search
  index = saved?.index ?? 0
  if (!saved) history.replaceState({ index, pages: [here] } satisfies Entry, '')
  addEventListener('popstate', onPop)
  onStackChange(() => void follow())
  restorePages(saved?.pages ?? [here])
}

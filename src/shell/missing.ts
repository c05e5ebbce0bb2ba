import { computed, onScopeDispose, shallowReactive } from 'vue'
import { useOpenPage } from './page'
import type { OpenPage } from './pages'

/** Parts of a page that couldn't be loaded, and components on the page that have a retry button of their own. */
interface Missing { parts: Map<object, Part>, places: Set<object> }
interface Part {
  retry: () => unknown
  /** Whether the server has rejected the request. The user has seen the error message then, so no notice is needed, but a retry includes this part. */
  isRefused: boolean
}

const pages = new WeakMap<OpenPage, Missing>()

const missingOf = (page: OpenPage) => {
  const known = pages.get(page) ?? { parts: shallowReactive(new Map()), places: shallowReactive(new Set()) }
  pages.set(page, known)
  return known
}

/** Lets a component report that its data couldn't be loaded. The page then shows a notice with "重新加载", until `clear` is called. */
export const useMissingPart = () => {
  const { parts } = missingOf(useOpenPage())
  const part = {}
  const clear = () => void parts.delete(part)
  onScopeDispose(clear)
  return { report: (retry: () => unknown, isRefused = false) => void parts.set(part, { retry, isRefused }), clear }
}

const retryAll = ({ parts }: Missing) => [...parts.values()].forEach(({ retry }) => retry())

/**
 * For a component with a "重新加载" button of its own: hides the page's notice while the component is mounted, and returns the function that
 * loads all missing parts again.
 */
export const useRetryPlace = () => {
  const missing = missingOf(useOpenPage())
  const place = {}
  missing.places.add(place)
  onScopeDispose(() => void missing.places.delete(place))
  return () => retryAll(missing)
}

/** For the page's frame: whether parts are missing and no component on the page offers a retry. */
export const useMissingNotice = (page: OpenPage) => {
  const missing = missingOf(page)
  const isPartMissing = computed(() => !missing.places.size && [...missing.parts.values()].some(({ isRefused }) => !isRefused))
  return { isPartMissing, retry: () => retryAll(missing) }
}

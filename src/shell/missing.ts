import { computed, onScopeDispose, shallowReactive } from 'vue'
import { useOpenPage } from './page'
import type { OpenPage } from './pages'

/** What a page couldn't read, each part with the call that tries again, and the places on the page that tell of it themselves. */
interface Missing { parts: Map<object, Part>, places: Set<object> }
interface Part {
  retry: () => unknown
  /** The mall has told why there is nothing: no word more is needed, but who loads the page again asks for this, too. */
  isRefused: boolean
}

const pages = new WeakMap<OpenPage, Missing>()

const missingOf = (page: OpenPage) => {
  const known = pages.get(page) ?? { parts: shallowReactive(new Map()), places: shallowReactive(new Set()) }
  pages.set(page, known)
  return known
}

/** Lets a part of the page report that it couldn't be read, until it is tried again: the page says so, and offers "重新加载". */
export const useMissingPart = () => {
  const { parts } = missingOf(useOpenPage())
  const part = {}
  const clear = () => void parts.delete(part)
  onScopeDispose(clear)
  return { report: (retry: () => unknown, isRefused = false) => void parts.set(part, { retry, isRefused }), clear }
}

const retryAll = ({ parts }: Missing) => [...parts.values()].forEach(({ retry }) => retry())

/** For a place on the page that offers "重新加载" itself, as long as it stands: gives the call that tries all missing parts again. */
export const useRetryPlace = () => {
  const missing = missingOf(useOpenPage())
  const place = {}
  missing.places.add(place)
  onScopeDispose(() => void missing.places.delete(place))
  return () => retryAll(missing)
}

/** For the page's frame: whether parts are missing that no place on the page tells of. */
export const useMissingNotice = (page: OpenPage) => {
  const missing = missingOf(page)
  const isPartMissing = computed(() => !missing.places.size && [...missing.parts.values()].some(({ isRefused }) => !isRefused))
  return { isPartMissing, retry: () => retryAll(missing) }
}

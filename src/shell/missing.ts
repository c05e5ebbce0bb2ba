import { computed, onScopeDispose, shallowReactive } from 'vue'
import { useOpenPage } from './page'
import type { OpenPage } from './pages'

/** What a page couldn't read, each part with the call that tries again, and the places on the page that tell of it themselves. */
interface Missing { parts: Map<object, () => unknown>, places: Set<object> }

const pages = new WeakMap<OpenPage, Missing>()

const missingOf = (page: OpenPage) => {
  const known = pages.get(page) ?? { parts: shallowReactive(new Map()), places: shallowReactive(new Set()) }
  pages.set(page, known)
  return known
}

/** Lets a part of the page tell that it couldn't be read, until it is tried again: the page says so, and offers "重新加载". */
export const useMissingPart = () => {
  const { parts } = missingOf(useOpenPage())
  const part = {}
  const isRead = () => void parts.delete(part)
  onScopeDispose(isRead)
  return { isMissing: (retry: () => unknown) => void parts.set(part, retry), isRead }
}

const retryAll = ({ parts }: Missing) => [...parts.values()].forEach((retry) => retry())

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
  return { isPartMissing: computed(() => missing.parts.size > 0 && !missing.places.size), retry: () => retryAll(missing) }
}

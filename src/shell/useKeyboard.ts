import { onScopeDispose, readonly, ref } from 'vue'

/** Smallest change of the window's height, in px, that counts as an open keyboard. Browsers cause smaller changes by hiding their own bars. */
const least = 120

/** Whether the phone's keyboard is open, and how many px of the window it covers: 0 where the window has become smaller instead. */
export const useKeyboard = () => {
  const isUp = ref(false)
  const covered = ref(0)
  const view = visualViewport
  const tallest = innerHeight

  const read = () => {
    isUp.value = tallest - view!.height > least
    covered.value = isUp.value ? Math.max(0, Math.round(innerHeight - view!.height - view!.offsetTop)) : 0
  }
  view?.addEventListener('resize', read)
  onScopeDispose(() => view?.removeEventListener('resize', read))
  return { isUp: readonly(isUp), covered: readonly(covered) }
}

/** Takes the focus from the field, so that the keyboard closes. */
export const hideKeyboard = () => (document.activeElement as HTMLElement | null)?.blur()

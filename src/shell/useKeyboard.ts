import { onScopeDispose, readonly, ref } from 'vue'

/** Less is no keyboard: browsers hide and show bars of their own. */
const least = 120

/** Whether the phone's keyboard is up, and what it covers of the window, in px: nothing where the window has made room for it. */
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

/** It leaves the field, and the keyboard goes. */
export const hideKeyboard = () => (document.activeElement as HTMLElement | null)?.blur()

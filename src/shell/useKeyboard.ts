import { onScopeDispose, readonly, ref } from 'vue'

/** Smallest change of the window's height, in px, that counts as an open keyboard. Browsers cause smaller changes by hiding their own bars. */
const least = 120

/**
 * `isUp`: whether the phone's keyboard is open. `covered`: how many px of the window are hidden behind the keyboard. This is 0 on phones that
 * make the window smaller when the keyboard opens.
 */
export const useKeyboard = () => {
  const isUp = ref(false)
  const covered = ref(0)
  const view = visualViewport
  const tallest = innerHeight

  const read = () => {
    // A split screen or a turned tablet makes the window lower, too, but nobody types then.
    isUp.value = tallest - view!.height > least && Boolean(document.activeElement?.matches('input, textarea, [contenteditable]'))
    covered.value = isUp.value ? Math.max(0, Math.round(innerHeight - view!.height - view!.offsetTop)) : 0
  }
  view?.addEventListener('resize', read)
  onScopeDispose(() => view?.removeEventListener('resize', read))
  return { isUp: readonly(isUp), covered: readonly(covered) }
}

/** Takes the focus from the field, so that the keyboard closes. */
export const hideKeyboard = () => (document.activeElement as HTMLElement | null)?.blur()

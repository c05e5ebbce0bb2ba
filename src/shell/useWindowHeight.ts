import { onScopeDispose, ref } from 'vue'

/** The window's height: less than at first while the keyboard is up, on pages that make room for it. */
export const useWindowHeight = () => {
  const height = ref(innerHeight)
  const read = () => (height.value = innerHeight)
  addEventListener('resize', read)
  onScopeDispose(() => removeEventListener('resize', read))
  return height
}

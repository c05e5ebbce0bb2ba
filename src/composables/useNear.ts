import { onMounted, onScopeDispose, ref, type ShallowRef } from 'vue'
import { useOpenPage } from '@/shell'

/** Becomes true when the element is on the screen, or within `distance` of it, and then stays true. */
export const useNear = (element: Readonly<ShallowRef<Element | null>>, distance?: string) => {
  const isNear = ref(false)
  const watcher = new IntersectionObserver((entries) => {
    if (!entries.some(({ isIntersecting }) => isIntersecting)) return
    isNear.value = true
    watcher.disconnect()
  }, distance ? { root: useOpenPage().scroller, rootMargin: distance } : {})
  onMounted(() => watcher.observe(element.value!))
  onScopeDispose(() => watcher.disconnect())
  return isNear
}

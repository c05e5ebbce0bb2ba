import { onMounted, onScopeDispose, ref, type ShallowRef } from 'vue'
import { useOpenPage } from '@/shell'

/** True once the element has been on the screen, or within `distance` of it. */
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

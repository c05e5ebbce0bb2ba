import { ref } from 'vue'
import { useCloser } from '@/shell'

/** State of a menu that is part of the page. While the menu is open, the back key closes it instead of the page. */
export const useMenu = () => {
  const isOpen = ref(false)
  const closer = useCloser()
  const close = () => {
    isOpen.value = false
    closer.release()
  }
  const toggle = () => {
    if (isOpen.value) return close()
    isOpen.value = true
    closer.hold(close)
  }
  return { isOpen, toggle, close }
}

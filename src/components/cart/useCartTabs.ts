import { ref, shallowRef } from 'vue'
import type { CartScene } from '@/api/business'
import { getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { readCartTabs, type CartTab } from './cartTabs'

/** Tabs of the cart page, and the selected cart. */
export const useCartTabs = (isPushed: boolean) => {
  const tabs = shallowRef<CartTab[]>([])
  const scene = ref<CartScene>('normal')

  let before = scene.value
  let isOpened = false
  const { load } = useAnswer(
    () => getSettings('o2o_is_enable', 'o2o_mobile_cart_display', 'o2o_mobile_cart_default_display', 'o2o_mobile_cart_display_name'),
    { onData: (settings) => {
      const found = readCartTabs(settings, isPushed)
      tabs.value = found.tabs
      // The settings choose the first tab. When the buyer comes back from a goods or an order, the same cart shows again.
      const isKept = isOpened && found.tabs.some((tab) => tab.scene === scene.value)
      // Keeps the tab if the buyer has chosen one while the settings were loading.
      if (!isKept && scene.value === before) scene.value = found.scene
      isOpened = true
    } },
  )
  const readTabs = () => {
    before = scene.value
    return load()
  }
  return { tabs, scene, readTabs }
}

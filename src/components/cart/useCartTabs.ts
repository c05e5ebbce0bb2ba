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
  const { load } = useAnswer(
    () => getSettings('o2o_is_enable', 'o2o_mobile_cart_display', 'o2o_mobile_cart_default_display', 'o2o_mobile_cart_display_name'),
    { onData: (settings) => {
      const found = readCartTabs(settings, isPushed)
      tabs.value = found.tabs
      // Keeps the tab if the buyer has chosen one while the settings were loading.
      if (scene.value === before) scene.value = found.scene
    } },
  )
  const readTabs = () => {
    before = scene.value
    void load()
  }
  return { tabs, scene, readTabs }
}

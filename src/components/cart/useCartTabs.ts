import { ref, shallowRef } from 'vue'
import type { CartScene } from '@/api/business'
import { getSettings } from '@/api/system'
import { msg } from '@/utils/common'
import { readCartTabs, type CartTab } from './cartTabs'

/** The carts that the mall shows, and the one on the screen. */
export const useCartTabs = (isPushed: boolean) => {
  const tabs = shallowRef<CartTab[]>([])
  const scene = ref<CartScene>('normal')

  const readTabs = async () => {
    const before = scene.value
    const answer = await getSettings('o2o_is_enable', 'o2o_mobile_cart_display', 'o2o_mobile_cart_default_display', 'o2o_mobile_cart_display_name')
      .catch(() => undefined)
    if (answer?.state !== 200) return msg(answer?.msg)
    const found = readCartTabs(answer.data, isPushed)
    tabs.value = found.tabs
    // Unless the buyer has chosen meanwhile.
    if (scene.value === before) scene.value = found.scene
  }
  return { tabs, scene, readTabs }
}

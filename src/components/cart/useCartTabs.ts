import { computed, ref, watch } from 'vue'
import type { CartScene } from '@/api/business'
import { getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { onHide, useOpenPage } from '@/shell'
import { useStore } from '@/store'
import { readCartTabs } from './cartTabs'

/** Tabs of the cart page, and the cart that shows: the latest one that the buyer has chosen or filled, or the first one by the mall's settings. */
export const useCartTabs = (isPushed: boolean) => {
  const store = useStore()
  const { data: settings, load: readTabs } = useAnswer(() =>
    getSettings('o2o_is_enable', 'o2o_mobile_cart_display', 'o2o_mobile_cart_default_display', 'o2o_mobile_cart_display_name'))
  const found = computed(() => settings.value && readCartTabs(settings.value, isPushed))
  const tabs = computed(() => found.value?.tabs ?? [])

  const latest = ref(store.cartScene)
  const page = useOpenPage()
  // The page also recommends goods. Those that the buyer adds don't change the cart that shows.
  watch(() => store.cartScene, (filled) => void (page.isShown || (latest.value = filled)), { flush: 'sync' })
  onHide(() => void (store.cartScene = latest.value))
  const scene = computed<CartScene>({
    get: () => {
      const isOffered = !found.value || tabs.value.some((tab) => tab.scene === latest.value)
      return isOffered && latest.value || found.value?.scene || 'normal'
    },
    set: (chosen) => void (latest.value = store.cartScene = chosen),
  })
  return { tabs, scene, readTabs }
}

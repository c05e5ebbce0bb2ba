import { computed } from 'vue'
import { useDeliveryPlace } from '@/composables/useDeliveryPlace'

/** Tells the mall which shops are meant: 1 the ordinary ones, 2 those near the place of delivery. `scopeKey` is another text for each answer to expect. */
export const useShopScope = <ShopType extends 1 | 2 | undefined>(shopType: () => ShopType) => {
  const { place, placeKey } = useDeliveryPlace()
  const isNear = () => shopType() === 2
  return {
    scope: () => ({ shopType: shopType(), ...isNear() && place.value }),
    scopeKey: computed(() => `${shopType()}|${isNear() ? placeKey.value : ''}`),
  }
}

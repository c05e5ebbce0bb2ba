import { computed } from 'vue'
import { useDeliveryPlace } from '@/composables/useDeliveryPlace'

/**
 * Request parameters for a type of stores. Type 1: ordinary stores, 2: same-city stores near the delivery address. `scopeKey` is a text that
 * changes whenever the parameters do.
 */
export const useShopScope = <ShopType extends 1 | 2 | undefined>(shopType: () => ShopType) => {
  const { place, placeKey } = useDeliveryPlace()
  const isNear = () => shopType() === 2
  return {
    scope: () => ({ shopType: shopType(), ...isNear() && place.value }),
    scopeKey: computed(() => `${shopType()}|${isNear() ? placeKey.value : ''}`),
  }
}

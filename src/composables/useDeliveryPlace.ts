import { computed } from 'vue'
import { useLocation } from '@/store/location'
import { normalizeO2oLocation } from '@/utils/o2oCapacity'

/** Delivery address for requests about same-city goods. `placeKey` is a text that differs for each address, and is empty without one. */
export const useDeliveryPlace = () => {
  const place = computed(() => normalizeO2oLocation(useLocation().area_variant))
  const placeKey = computed(() => {
    if (!place.value) return ''
    const { longitude, latitude, districtCode = '', adcode = '' } = place.value
    return [longitude, latitude, districtCode, adcode].join('|')
  })
  return { place, placeKey }
}

import { computed } from 'vue'
import { useLocation } from '@/store/location'
import { normalizeO2oLocation } from '@/utils/o2oCapacity'

/** Delivery place of same-city goods, as request parameters. `placeKey` is a text that differs for each place, and is empty without one. */
export const useDeliveryPlace = () => {
  const place = computed(() => normalizeO2oLocation(useLocation().area_variant))
  const placeKey = computed(() => {
    if (!place.value) return ''
    const { longitude, latitude, districtCode = '', adcode = '' } = place.value
    return [longitude, latitude, districtCode, adcode].join('|')
  })
  return { place, placeKey }
}

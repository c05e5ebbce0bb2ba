import { computed } from 'vue'
import { useLocation } from '@/store/location'
import { normalizeO2oLocation } from '@/utils/o2oCapacity'

/** Where same-city goods are brought to, as the mall is asked for them; `placeKey` is another text for each place, empty without one. */
export const useDeliveryPlace = () => {
  const place = computed(() => normalizeO2oLocation(useLocation().area_variant))
  const placeKey = computed(() => {
    if (!place.value) return ''
    const { longitude, latitude, districtCode = '', adcode = '' } = place.value
    return [longitude, latitude, districtCode, adcode].join('|')
  })
  return { place, placeKey }
}

import { ref } from 'vue'
import { openPage } from '@/shell'
import { useLocation } from '@/store/location'
import { hasAvailableArea } from './locationName'

/** Delivery address on the home page for same-city stores. Locates the phone if no address is set. */
export const useHomeLocation = () => {
  const location = useLocation()
  const showFail = ref(false)

  const locate = async () => {
    if (location.statusGetter.pending) return
    showFail.value = false
    const isFound = await location.getLocation({ wrapperFn: (area) => ({ ...area, way: 'locate' }) })
    if (!isFound && location.statusGetter.stage === 'failed') showFail.value = true
  }
  /** Since an earlier run of the app, the phone may have moved: only a place that the buyer has chosen is kept. */
  const isOld = () => location.areaGetter.way === 'locate' && location.statusGetter.stage === 'idle'
  const locateIfNeeded = () => void (hasAvailableArea(location.areaGetter) && !isOld() || locate())

  const chooseLocation = () => {
    showFail.value = false
    openPage('/extra/o2o/location/index')
  }
  return { showFail, locateIfNeeded, chooseLocation }
}

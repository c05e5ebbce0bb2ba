import { ref } from 'vue'
import { openPage } from '@/shell'
import { useLocation } from '@/store/location'
import { hasAvailableArea } from './locationName'

/** Time in ms for which the phone's position is used. The app may stay open from lunch at the office to dinner at home. */
const locatedFor = 3_600_000
let locatedAt = 0

/** Delivery address on the home page for same-city stores. Locates the phone if no address is set. */
export const useHomeLocation = () => {
  const location = useLocation()
  const showFail = ref(false)

  const locate = async () => {
    if (location.statusGetter.pending) return
    showFail.value = false
    locatedAt = Date.now()
    const isFound = await location.getLocation({ wrapperFn: (area) => ({ ...area, way: 'locate' }), isRestore: true })
    if (!isFound && location.statusGetter.stage === 'failed') showFail.value = true
  }
  /** Locates the phone again if it may have moved since the last time. A place that the buyer has chosen is kept. */
  const renewLocation = () => void (location.areaGetter.way === 'locate' && Date.now() - locatedAt > locatedFor && locate())
  const locateIfNeeded = () => hasAvailableArea(location.areaGetter) ? renewLocation() : void locate()

  const chooseLocation = () => {
    showFail.value = false
    openPage('/extra/o2o/location/index')
  }
  return { showFail, locateIfNeeded, renewLocation, chooseLocation }
}

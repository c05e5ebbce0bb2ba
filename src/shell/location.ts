import { toGcj02 } from './gcj02'
import { phone, type Coordinates, type PhoneError } from './phone'
import { platform } from './system'

/** There a position is told as the country's maps count it, in "gcj02", elsewhere in "wgs84". */
const isAndroid = platform === 'android'

const readPosition = async (): Promise<Coordinates> => {
  const { Geolocation } = await import('@capacitor/geolocation')
  // It rejects while locating is switched off; what comes next would ask to switch it on, at every start of the app.
  if (isAndroid) await Geolocation.checkPermissions()
  const { coords } = await Geolocation.getCurrentPosition({ timeout: 10_000, maximumAge: 60_000 })
  const { latitude, longitude } = coords
  return isAndroid ? toGcj02({ latitude, longitude }) : { latitude, longitude }
}

const isRefusal = ({ code, message = '' }: PhoneError) =>
  code === 1 || code === 'OS-PLUG-GLOC-0003' || /permission|denied/i.test(message)

/** Where the phone is. A refusal has "permission" in its `errMsg`. */
export const currentPosition = async (): Promise<Coordinates> => {
  try {
    return await (phone.position ?? readPosition)()
  } catch (error) {
    const errMsg = isRefusal(error as PhoneError) ? 'getLocation:fail permission denied' : 'getLocation:fail'
    throw { errMsg } satisfies PhoneError
  }
}

/** Where on a map the phone's position lies. */
export const toMapPoint = (position: Coordinates) => isAndroid ? position : toGcj02(position)

import { toGcj02 } from './gcj02'
import { phone, type Coordinates, type PhoneError } from './phone'
import { platform } from './system'

/** On Android, positions are in the coordinates of Chinese maps ("gcj02"), elsewhere in GPS coordinates ("wgs84"). */
const isAndroid = platform === 'android'

const readPosition = async (): Promise<Coordinates> => {
  const { Geolocation } = await import('@capacitor/geolocation')
  // Rejects if location services are off. `getCurrentPosition` would ask the user to switch them on, at every start of the app.
  if (isAndroid) await Geolocation.checkPermissions()
  const { coords } = await Geolocation.getCurrentPosition({ timeout: 10_000, maximumAge: 60_000 })
  const { latitude, longitude } = coords
  return isAndroid ? toGcj02({ latitude, longitude }) : { latitude, longitude }
}

const isRefusal = ({ code, message = '' }: PhoneError) =>
  code === 1 || code === 'OS-PLUG-GLOC-0003' || /permission|denied/i.test(message)

/** The phone's position. If the user doesn't allow access to it, the error's `errMsg` contains "permission". */
export const currentPosition = async (): Promise<Coordinates> => {
  try {
    return await (phone.position ?? readPosition)()
  } catch (error) {
    const errMsg = isRefusal(error as PhoneError) ? 'getLocation:fail permission denied' : 'getLocation:fail'
    throw { errMsg } satisfies PhoneError
  }
}

/** Converts the phone's position into the coordinates of the maps. */
export const toMapPoint = (position: Coordinates) => isAndroid ? position : toGcj02(position)

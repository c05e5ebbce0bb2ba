import { Capacitor } from '@capacitor/core'
import { toGcj02 } from './gcj02'
import { phone, type Coordinates, type PhoneError } from './phone'

/** The maps of Android phones count in "gcj02", all else in "wgs84". */
const readPosition = async (): Promise<Coordinates> => {
  const { Geolocation } = await import('@capacitor/geolocation')
  const { coords } = await Geolocation.getCurrentPosition({ timeout: 10_000, maximumAge: 60_000 })
  const { latitude, longitude } = coords
  return Capacitor.getPlatform() === 'android' ? toGcj02({ latitude, longitude }) : { latitude, longitude }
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

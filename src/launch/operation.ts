import { getSettings } from '@/api/system'
import { closeSplash, lockUpright, phone } from '@/shell'
import { globalData } from '@/store/globalData'
import { ifLost } from '@/utils/ifLost'
import { appPushHandle, keepClientId } from './push'

/** Sets up the phone when the app starts: splash screen, orientation and push messages. */
export const appOperation = () => {
  setTimeout(() => void closeSplash(), 3000)
  lockUpright()
  if (phone.push) void keepClientId()
  appPushHandle()
}

/** Loads whether shared links lead straight to the mall's website. */
export const AppWithH5 = async () => {
  const answer = await getSettings('use_model_h5').catch(ifLost)
  if (answer?.state === 200) globalData.isH5 = answer.data[0]
}

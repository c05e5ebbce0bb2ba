import { getSettings } from '@/api/system'
import { closeSplash, lockUpright, phone } from '@/shell'
import { globalData } from '@/store/globalData'
import { ifLost } from '@/utils/ifLost'
import { appPushHandle, keepClientId } from './push'

/** What the phone needs once, when the app starts. */
export const appOperation = () => {
  setTimeout(() => void closeSplash(), 3000)
  lockUpright()
  if (phone.push) void keepClientId()
  appPushHandle()
}

/** Whether links into the mall's web edition may be shared as they are. */
export const AppWithH5 = async () => {
  const answer = await getSettings('use_model_h5').catch(ifLost)
  if (answer?.state === 200) globalData.isH5 = answer.data[0]
}

import { copyText, phone, platform } from '@/shell'
import { L } from '../base/language'
import { msg } from './messages'

export { phoneCall } from '@/shell'

export const copy = async (text: string) => {
  const isCopied = await copyText(text).then(() => true, () => false)
  if (isCopied) msg(L('已复制到剪贴板'))
}

interface Spot { latitude?: number | string, longitude?: number | string, name?: string, address?: string }

/** Shows a place in the phone's map app; `missing` is the message for a place without coordinates. */
export const showOnMap = async ({ name = '', address = '', ...spot }: Spot, missing = L('位置信息异常')) => {
  const [latitude, longitude] = [Number(spot.latitude), Number(spot.longitude)]
  if (!latitude || !longitude) return msg(missing)
  const isShown = await phone.maps?.openPlace({ latitude, longitude, name, address, scale: 18 }).then(() => true, () => false)
  if (!isShown) msg(L('打开失败，请重试'))
}

/** Device type that a login reports to the server: 4 for iOS, 3 for all others. */
export const getLoginClient = () => platform === 'ios' ? 4 : 3
export const wxLoginClient = () => 3 as const

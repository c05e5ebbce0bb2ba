import { L } from '@/utils/base'
import { checkMobile, validatorEmoji } from '@/utils/common'

const highest = 9_999_999.99

/** Cuts a typed price after two decimals. A price above `highest` becomes `highest`. */
export const limitPrice = (text: string | number): string => {
  const typed = String(text)
  const [price] = /^\d*\.?\d{0,2}/.exec(typed)!
  return Number(price) > highest ? String(highest) : price
}

const isNumber = (text: string) => text.trim() !== '' && Number.isFinite(Number(text))

/** Error message for an invalid price. Virtual goods have no freight. */
export const priceFault = (moneyAmount: string, expressFee: string, isVirtual: boolean): string | undefined => {
  if (!isNumber(moneyAmount)) return L('请输入订单价格')
  if (Number(moneyAmount) < 0.01) return L('订单价格最小为0.01')
  return isVirtual || isNumber(expressFee) ? undefined : L('请输入运费')
}

export const courierFault = (name: string, mobile: string): string | undefined => {
  if (!name) return L('请输入配送人')
  if (!validatorEmoji(name)) return L('请删除配送人里的表情')
  if (!mobile) return L('请输入配送人手机号')
  if (!validatorEmoji(mobile)) return L('请删除配送人手机号里的表情')
  return checkMobile(mobile) ? undefined : L('请输入正确的配送人手机号')
}

import type { ReserveField } from '@/api/business'
import { getCurLanguage as L } from '@/utils/base'
import { checkEmail, checkIdentity, checkMobile, msg } from '@/utils/common'
import { depositStage, topShowType, type Order } from './order'
import type { Refusal } from './requests'

const isFilled = ({ reserveName, reserveValue, isRequired, reserveType }: ReserveField): boolean => {
  const isNeeded = Number(isRequired) === 1
  if (!reserveValue && !isNeeded) return true
  const check = { 1: checkMobile, 2: checkIdentity, 5: checkEmail }[reserveType]
  if (check) return check(reserveValue, reserveName)
  const isGood = Boolean(reserveValue) && (Number(reserveType) !== 3 || !isNeeded || /\d/.test(reserveValue!))
  if (!isGood) msg((reserveValue ? L('请输入正确的') : L('请输入')) + reserveName)
  return isGood
}

/** Whether the fields of virtual goods are filled in; the first that isn't is told. */
export const handlePreInfo = (fields: ReserveField[]) => fields.every(isFilled)

/** What the buyer has to do before the order can be checked. An empty text has been told already. */
export const obstacleTo = (order: Order): Refusal | undefined => {
  if (order.isVG === 1 && topShowType(order).hasAddress && !order.orderAddress) return '请设置收货地址'
  if (order.isVG === 2 && !order.route.orderSn && !handlePreInfo(order.virtualPre)) return ''
  const deposit = depositStage(order.allData)
  if (!deposit || order.check_agreement) return undefined
  return deposit === 'ladder' ? '请同意阶梯团定金协议!' : '请同意预售定金协议!'
}

import { DeliverMethod } from '@/api/business'
import { EffectivePeriod, EffectiveType } from '@/api/goods'
import type { GoodsVerifyInfo } from '@/api/sellerGoods'

/** Rules for the use of virtual goods after the purchase. */
export type VerifyInfo = Partial<GoodsVerifyInfo>

const dayOf = (time = '') => time.split(' ')[0]

/** Texts about the period in which virtual goods are valid. */
export const useNotes = (info: VerifyInfo | undefined): string[] => {
  if (!info) return []
  const start = {
    [EffectiveType.Payment]: '付款完成之后立即生效',
    [EffectiveType.NextDay]: '付款完成后次日生效',
    [EffectiveType.Later]: `付款完成后${info.effectiveHour}小时后生效`,
  }
  const period = {
    [EffectivePeriod.Unlimited]: '生效后长期有效',
    [EffectivePeriod.FirstDay]: '生效当天有效',
    [EffectivePeriod.Days]: `生效后${info.effectiveDay}天内有效`,
    [EffectivePeriod.Dates]: `${dayOf(info.effectiveStartTime)}至${dayOf(info.effectiveEndTime)}内有效`,
  }
  return [start[info.effectiveType!], period[info.effectivePeriod!]].filter((note) => note !== undefined)
}

export const guaranteeNotes = (info: VerifyInfo | undefined): string[] => info
  ? [
      Number(info.afterSaleService) === 1 ? '支持买家申请退款' : '不支持买家申请退款',
      info.isAutoRefund === 1 ? '到期未使用自动退款' : '到期未使用金额不退',
    ]
  : []

/** Names and descriptions of delivery methods. `codes` are joined by ",". */
export const deliveryWays = (codes: string, isSameCity: boolean) => {
  const pickup = isSameCity
    ? { name: '到店自提/服务', text: '可选择门店预约自提/服务时间。' }
    : { name: '上门自提', text: '可选择就近自提点并预约提货时间。' }
  const ways: Record<string, typeof pickup> = {
    [DeliverMethod.Express]: { name: '快递发货', text: '可选择快递发货配送上门。' },
    [DeliverMethod.Pickup]: pickup,
    [DeliverMethod.SameCity]: { name: '同城配送', text: '可选择同城配送并预约送达时间，更便利的为您送货上门。' },
  }
  return codes.split(',').map((code) => ways[code.trim()]).filter((way) => way !== undefined)
}

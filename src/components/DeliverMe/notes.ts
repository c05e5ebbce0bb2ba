/** How virtual goods are used after the purchase. */
export interface VerifyInfo {
  /** 1: valid at once, 2: from the next day, 3: after `effectiveHour` hours. */
  effectiveType?: number
  effectiveHour?: number
  /** 1: valid without end, 2: on the first day only, 3: for `effectiveDay` days, 4: between two dates. */
  effectivePeriod?: number
  effectiveDay?: number
  effectiveStartTime?: string
  effectiveEndTime?: string
  /** 1: the buyer may ask for the money back. */
  afterSaleService?: number
  /** 1: unused goods are refunded when they expire. */
  isAutoRefund?: number
  /** 1: the goods have to be redeemed in the store. */
  isNeedVerify?: number
}

const dayOf = (time = '') => time.split(' ')[0]

/** Texts on when virtual goods become valid and when they expire. */
export const useNotes = (info: VerifyInfo | undefined): string[] => {
  if (!info) return []
  const start: Record<number, string> = { 1: '付款完成之后立即生效', 2: '付款完成后次日生效', 3: `付款完成后${info.effectiveHour}小时后生效` }
  const period: Record<number, string> = {
    1: '生效后长期有效',
    2: '生效当天有效',
    3: `生效后${info.effectiveDay}天内有效`,
    4: `${dayOf(info.effectiveStartTime)}至${dayOf(info.effectiveEndTime)}内有效`,
  }
  return [start[Number(info.effectiveType)], period[Number(info.effectivePeriod)]].filter((note) => note !== undefined)
}

export const guaranteeNotes = (info: VerifyInfo | undefined): string[] => info
  ? [
      Number(info.afterSaleService) === 1 ? '支持买家申请退款' : '不支持买家申请退款',
      Number(info.isAutoRefund) === 1 ? '到期未使用自动退款' : '到期未使用金额不退',
    ]
  : []

/** Names and descriptions of the delivery methods, in the order of `codes`. */
export const deliveryWays = (codes: string, isSameCity: boolean) => {
  const pickup = isSameCity
    ? { name: '到店自提/服务', text: '可选择门店预约自提/服务时间。' }
    : { name: '上门自提', text: '可选择就近自提点并预约提货时间。' }
  const ways: Record<string, typeof pickup> = {
    1: { name: '快递发货', text: '可选择快递发货配送上门。' },
    2: pickup,
    3: { name: '同城配送', text: '可选择同城配送并预约送达时间，更便利的为您送货上门。' },
  }
  return codes.split(',').map((code) => ways[code.trim()]).filter((way) => way !== undefined)
}

import { BillState, type BillAmount, type BillDetail, type BillOrderRow } from '@/api/bill'
import type { Money } from '@/api/goods'

interface Line { name: string, sign: '+' | '-', amount?: Money }

const billLines: [name: string, field: BillAmount, sign: '+' | '-'][] = [
  ['订单金额', 'orderAmount', '+'],
  ['平台佣金', 'commission', '-'],
  ['退还佣金', 'refundCommission', '+'],
  ['退单金额', 'refundAmount', '-'],
  ['平台优惠券', 'platformVoucherAmount', '+'],
  ['积分抵扣金额', 'integralCashAmount', '+'],
  ['定金赔偿金额', 'compensationAmount', '-'],
  ['供应商结算金额', 'thirdOrderAmount', '-'],
]

/** Amounts that make up a bill. Fees for promoters and riders are listed only if the mall has promoters or riders. */
export const amountsOf = (bill: BillDetail, { hasSpreaders, hasRiders }: { hasSpreaders?: boolean, hasRiders?: boolean }): Line[] => [
  ...billLines.map(([name, field, sign]) => ({ name, sign, amount: bill[field] })),
  ...hasSpreaders ? [{ name: '推手佣金', sign: '-' as const, amount: bill.attachCommission }] : [],
  ...hasRiders ? [{ name: '同城配送(三方配送)', sign: '-' as const, amount: bill.deliveryAmount }] : [],
]

const orderLines: [name: string, field: BillAmount, sign: '+' | '-'][] = [
  ['实付金额', 'orderAmount', '+'],
  ['退单金额', 'refundAmount', '-'],
  ['退单佣金', 'refundCommission', '+'],
  ['平台优惠券', 'platformVoucherAmount', '+'],
  ['积分抵扣金额', 'integralCashAmount', '+'],
  ['定金赔偿金额', 'compensationAmount', '-'],
  ['供应商结算金额', 'thirdOrderAmount', '-'],
  ['平台佣金', 'commission', '-'],
  ['推手佣金', 'attachCommission', '-'],
]

/** Amounts that an order adds to its bill. Amounts of 0 are left out. */
export const orderAmounts = (order: BillOrderRow): Line[] =>
  orderLines.flatMap(([name, field, sign]) => Number(order[field]) > 0 ? [{ name, sign, amount: order[field] }] : [])

/** Sign of an order's settlement amount, which the server sends without one. Positive if the listed amounts add up to more than 0. */
export const settleSign = (order: BillOrderRow) => {
  if (!Number(order.settleAmount)) return ''
  const sum = orderAmounts(order).reduce((rest, { sign, amount }) => rest + Number(sign + amount), 0)
  return sum > 0.005 ? '+' : '-'
}

export const stateTexts = {
  [BillState.ToConfirm]: '等待店铺确认', [BillState.InReview]: '等待平台审核', [BillState.ToSettle]: '等待平台结算', [BillState.Settled]: '结算完成',
}

export const billSteps = ({ state, logList = [] }: BillDetail) => ['生成结算单', '店铺确认', '平台审核', '结算完成'].map((text, index) => {
  const isReached = index < state
  return { text, time: logList.find((log) => log.state === index + 1)?.createTime, isReached, isLit: isReached }
})

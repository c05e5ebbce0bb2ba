import { DepositState, OrderState, OrderType, type OrderDetail, type OrderLadderGroup, type OrderPresale } from '@/api/business'
import { L } from '@/utils/base'

type Amount = number | string | undefined

/** The deposit or the final payment of an order; an amount of "--" isn't known yet. */
export interface StageRow {
  key: 0 | 1
  title: string
  goods_left: string
  goods_right: Amount
  /** Amount by which the deposit lowers the price. */
  goods_expand_left?: string
  goods_expand_right?: Amount
  need_pay_left: string
  need_pay_right: Amount
  /** 1: the order is in this stage. */
  is_cur: 0 | 1
}

const firstTitle = (isFirst: boolean) => isFirst ? L('阶段1：等待买家付款') : L('阶段1：已完成')

const balanceRow = (title: string, goods: Amount, due: Amount, isCurrent: boolean): StageRow =>
  ({ key: 1, title, goods_left: L('商品尾款'), goods_right: goods, need_pay_left: L('尾款需付款'), need_pay_right: due, is_cur: isCurrent ? 1 : 0 })

const ladderRows = (info: OrderLadderGroup): StageRow[] => {
  const { orderSubState: stage = DepositState.DepositDue, advanceDeposit, needAdvanceDeposit, remainAmount, needRemainAmount, depositRemainTime = 0 } = info
  const isFirst = stage <= DepositState.DepositDue
  const deposit: StageRow = {
    key: 0, title: firstTitle(isFirst), is_cur: isFirst ? 1 : 0,
    goods_left: L('商品定金'), goods_right: advanceDeposit, need_pay_left: L('定金需付款'), need_pay_right: needAdvanceDeposit,
  }
  if (isFirst) return [deposit]
  const isBalance = stage === DepositState.BalanceDue
  if (isBalance && depositRemainTime > 0) return [deposit, balanceRow(L('尾款生成中'), '--', '--', true)]
  return [deposit, balanceRow(isBalance ? L('阶段2：等待买家付款') : L('阶段2：已完成'), remainAmount, needRemainAmount, isBalance)]
}

const presaleRows = (info: OrderPresale): StageRow[] => {
  const { orderSubState: stage = DepositState.DepositDue, depositAmount, firstExpand, needDepositAmount, remainAmount, needRemainAmount, isStartRemainPay, remainStartTime } = info
  const isFirst = stage <= DepositState.DepositDue
  const begun = isStartRemainPay ? L('阶段2：等待买家付款') : L('阶段2：') + (remainStartTime ?? '') + L('开始付尾款')
  const title = isFirst ? L('阶段2：未开始') : stage === DepositState.BalanceDue ? begun : L('阶段2：已完成')
  return [
    {
      key: 0, title: firstTitle(isFirst), is_cur: isFirst ? 1 : 0,
      goods_left: L('商品定金'), goods_right: depositAmount, goods_expand_left: L('定金膨胀'), goods_expand_right: firstExpand,
      need_pay_left: L('定金需付款'), need_pay_right: needDepositAmount,
    },
    balanceRow(title, remainAmount, needRemainAmount, stage === DepositState.BalanceDue),
  ]
}

const paymentRows = ({ orderType, ladderGroupDetailInfo: ladder, presellInfo: presale }: OrderDetail): StageRow[] => {
  if (orderType === OrderType.LadderGroup) return ladderRows(ladder ?? {})
  return orderType === OrderType.Presale && presale?.isAllPay === 0 ? presaleRows(presale) : []
}

/** The two payments of an order with a deposit; none for any other. A cancelled order has only the payments that were made. */
export const stageRows = (order: OrderDetail): StageRow[] => {
  const rows = paymentRows(order)
  const current = rows.findIndex((row) => row.is_cur)
  return order.orderState === OrderState.Cancelled && current >= 0 ? rows.slice(0, current) : rows
}

import { DeliverMethod, OrderType, type ChildOrder, type OrderDetail } from '@/api/business'
import { GoodsKind, ShopType } from '@/api/goods'
import { L } from '@/utils/base'

type Money = number | string | undefined

interface AmountLine { label: string, text: string }

const isPresent = (amount: Money | null): amount is number | string => amount !== undefined && amount !== null && amount !== ''
const isSet = (amount: Money) => isPresent(amount) && Number(amount) !== 0

/** The first amount that is a number, 0 included. */
const pickNumber = (...amounts: Money[]) => amounts.filter(isPresent).map(Number).find(Number.isFinite)

const o2oExpressFee = (info: OrderDetail | ChildOrder) =>
  pickNumber(info.expressFee, info.totalExpress, info.originalExpressFee)
  ?? childrenOf(info).reduce((sum, { expressFee }) => sum + (Number(expressFee) || 0), 0)

const childrenOf = (info: OrderDetail | ChildOrder) => 'childOrdersVOS' in info ? info.childOrdersVOS ?? [] : []

const isFetched = (info: OrderDetail | ChildOrder, order: OrderDetail) => {
  const children = childrenOf(info)
  const isPickup = ({ deliverMethod }: OrderDetail | ChildOrder) => deliverMethod === DeliverMethod.Pickup
  return isPickup(info) || isPickup(order) || children.length > 0 && children.every(isPickup)
}

/** Only parcels have a freight charge. For a deposit order, it is unknown until the final payment is calculated. */
const hasFreight = ({ isVirtualGoods, orderType, presellInfo, ladderGroupDetailInfo }: OrderDetail, isSameCity: boolean) => {
  if (isVirtualGoods === GoodsKind.Virtual || isSameCity) return false
  return orderType === OrderType.Presale || orderType === OrderType.LadderGroup ? isPresent((ladderGroupDetailInfo ?? presellInfo)?.remainAmount) : true
}

/** Price of the goods, extra charges, discounts and total, for a whole order or for one store's part. */
export const amountsOf = (info: OrderDetail | ChildOrder, order: OrderDetail, showType: 'all' | 'store') => {
  const { isSupplementOrder, payState, shopType } = order
  const isSameCity = shopType === ShopType.SameCity || info.shopType === ShopType.SameCity
  const freightJudge = hasFreight(order, isSameCity)
  const fee = o2oExpressFee(info)
  const off = (label: string, amount: Money): AmountLine | false => isSet(amount) && { label: L(label), text: `-￥${amount}` }
  const lines = [
    !isSupplementOrder && isSameCity && { label: L('打包费'), text: L('平台活动免打包费') },
    !isSupplementOrder && isSameCity && !isFetched(info, order) && { label: L('配送费'), text: fee > 0 ? `￥${fee.toFixed(2)}` : L('平台活动免配送费') },
    off('满优惠', info.fullDiscountAmount),
    off('店铺优惠券', info.storeVoucherAmount),
    off('平台优惠券', info.platformVoucherAmount),
    off('积分抵扣', info.integralCashAmount),
    freightJudge && { label: L('运费'), text: isSet(info.originalExpressFee) ? `￥${info.originalExpressFee}` : L('免运费') },
    freightJudge && off('运费券', info.freightCouponAmount),
  ].filter((line): line is AmountLine => Boolean(line))

  const isWhole = showType === 'all'
  return {
    goodsLabel: isWhole ? L('商品总额') : L('商品合计'),
    goods: isWhole ? (info as OrderDetail).totalMoney : (info as ChildOrder).goodsAmount,
    lines,
    paymentTitle: (isSupplementOrder || payState !== 0 ? L('实付款') : L('需付款')) + (freightJudge ? L('(含运费)') : ''),
    payment: isWhole ? (info as OrderDetail).actualPayment : (info as ChildOrder).orderAmount,
  }
}

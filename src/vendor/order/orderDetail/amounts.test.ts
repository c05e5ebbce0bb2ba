import { expect, test } from 'vitest'
import type { SellerOrderDetail } from '@/api/sellerOrder'
import { amountRows } from './amounts'

const order: Partial<SellerOrderDetail> = {
  orderState: 20, orderType: 1, deliverMethod: 1, isVirtualGoods: 1, goodsAmount: 100, originalOrderAmount: 100, moneyAmount: 100, originalExpressFee: 8, expressFee: 8, orderAmount: 108,
}
const rest = '配送方式 快递发货|商品总额 ¥100.00'

test.each<[string, Partial<SellerOrderDetail>, string]>([
  ['plain', {}, `${rest}|运费 ¥8.00|实付款 ¥108.00`],
  ['lowered', { moneyAmount: 90, expressFee: 5 }, `${rest}|商品改价调整 -¥10.00|运费 ¥8.00|运费改价调整 -¥3.00|实付款 ¥108.00`],
  ['raised', { moneyAmount: '105', expressFee: 10 }, `${rest}|商品改价调整 +¥5.00|运费 ¥8.00|运费改价调整 +¥2.00|实付款 ¥108.00`],
  ['of an activity, which nobody reprices', { orderType: 102, moneyAmount: 90 }, `${rest}|运费 ¥8.00|实付款 ¥108.00`],
  ['with a freight coupon', { expressFee: 4, promotionInfo: [{ promotionType: 403, discount: 4 }] }, `${rest}|运费 ¥8.00|运费券优惠 -¥4.00|实付款 ¥108.00`],
  ['reduced in every way', {
    promotionInfo: [
      { promotionType: 402, discount: '3', isStore: false }, { promotionType: 402, discount: 2, isStore: true },
      { promotionType: 401, discount: 1.1 }, { promotionType: 201, discount: 4.35, remark: '满 50 减 4.35' }, { promotionType: 201, discount: 0.1 },
    ],
  }, `${rest}|满优惠 -¥4.45（该笔订单参与了：满 50 减 4.35）|优惠券 -¥5.00（平台优惠券优惠￥3.00 + 店铺优惠券优惠￥2.00）|积分抵扣 -¥1.10|运费 ¥8.00|实付款 ¥108.00`],
  ['virtual, to pay', { isVirtualGoods: 2, orderState: 10, originalExpressFee: 0, expressFee: 0 }, '商品总额 ¥100.00|待付款 ¥108.00'],
  ['nearby, to pay', { deliverMethod: 3, orderState: 10 }, '配送方式 同城配送|送达时间 --|商品总额 ¥100.00|运费 ¥8.00|待付款 ¥108.00'],
  ['nearby, booked for tomorrow', { deliverMethod: 3, orderState: 20, pickupTime: '明天 10:00' }, '配送方式 同城配送|送达时间 明天 10:00|商品总额 ¥100.00|运费 ¥8.00|实付款 ¥108.00'],
  ['paid, and cancelled by the store', { orderState: 0, paymentName: '微信支付' }, `${rest}|运费 ¥8.00|实付款 ¥108.00`],
  ['brought by a service', { deliverMethod: 3, riderInfo: { logisticName: '蜂速' } }, '配送方式 同城配送（蜂速）|商品总额 ¥100.00|运费 ¥8.00|实付款 ¥108.00'],
])('an order that is %s', (_, changes, texts) => {
  expect(amountRows({ ...order, ...changes } as SellerOrderDetail).map(({ label, text }) => `${label} ${text}`).join('|')).toBe(texts)
})

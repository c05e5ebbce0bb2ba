import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { orderOf } from './support/records'
import { signIn } from './support/signIn'
import { submitAddress } from './support/submitAddress'

const ordersOf = (mall: Mall, member: number) => mall.orders.filter(({ memberId }) => memberId === member)

journey('a new customer finds goods, logs in, pays, and confirms the receipt', async ({ app, mall, demo }) => {
  Object.assign(mall.members[1]!, { balance: 5000, payPassword: password })

  await app.open()
  await app.tap('搜索')
  await app.type('请输入关键词', '衬衫')
  await app.tap('搜索')
  await app.tap('朵栖 蝴蝶结真丝衬衫')
  await app.seePage('/standard/product/detail')
  await app.tap('加入购物车')
  await app.tap('M')
  await app.tap('加入购物车')
  await app.see('加入购物车成功！')
  for (const page of ['/standard/product/list', '/subcontracting/search/search', '/pages/index/index']) {
    await app.back()
    await app.seePage(page)
  }

  await app.tap('购物车')
  await app.tap('结算')
  await app.tap('去登录')
  await signIn(app, mall, 2)
  await app.seePage('/pages/cart/cart')
  await app.tap('结算')
  await app.seePage('/subcontracting/order/confirmOrder')

  await app.tap('新建收货地址')
  await app.tap('新建地址')
  await submitAddress(app, '陈默', '13800000002', '城市图书馆')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('8号楼808')
  // The mall gives a newcomer a coupon of 5 yuan.
  await app.see('364')
  await app.tap('提交订单')

  await app.seePage('/subcontracting/order/pay')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  await app.tap('查看订单')
  await app.see('待发货')
  expect(mall.members[1]!.balance).toBe(5000 - 364)

  const [order, ...more] = ordersOf(mall, 2)
  expect(more).toEqual([])
  await demo.act('ship', { orderSn: order!.orderSn })
  await app.tap('朵栖 蝴蝶结真丝衬衫')
  await app.see('待收货')
  await app.tap('确认收货')
  await app.tap('确定')
  await app.seePage('/subcontracting/order/tradeSuccess')
  await app.back()
  await app.see('已完成')
  expect(order!.state).toBe(40)
})

journey('a member cancels an Alipay payment, then pays the same order with Alipay', async ({ app, mall }) => {
  const before = ordersOf(mall, 1).length
  await app.login('member')
  await app.open('/standard/product/detail', known.goods.plain)
  await app.phone((phone) => void (phone.payResult = 'cancel'))
  await app.tap('立即购买')
  await app.tap('立即购买')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  await app.tap('支付宝')
  await app.tap('立即支付')
  await app.see('支付失败')
  await app.seePage('/subcontracting/order/list')
  await app.phone((phone) => void (phone.payResult = 'pay'))
  await app.tap('立即支付', { by: '青屿 白瓷盖碗' })
  await app.tap('支付宝')
  await app.tap('立即支付')
  await app.see('支付成功')
  expect(ordersOf(mall, 1)).toHaveLength(before + 1)
  expect(ordersOf(mall, 1).find(({ lines }) => lines[0]!.goodsName === '青屿 白瓷盖碗' && lines.length === 1)?.state).toBe(20)
})

journey('a member orders and pays for a delivery from a nearby store', async ({ app, mall }) => {
  const before = new Set(ordersOf(mall, 1))
  await app.login('member')
  await app.open('/standard/product/detail', known.goods.sameCityWithSuperPrice)
  await app.tap('立即购买')
  await app.tap('立即购买')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  const [order] = ordersOf(mall, 1).filter((each) => !before.has(each))
  expect(order).toMatchObject({ state: 15, storeId: known.stores.nearby })
  await app.tap('查看订单')
  await app.see('待商家接单')
})

journey('a guest at a nearby store logs in, orders for pickup from the cart, and gets a refund', async ({ app, mall, demo }) => {
  Object.assign(mall.members[2]!, { balance: 5000, payPassword: password })
  await app.open('/extra/o2o/store/index', { storeId: known.stores.nearby })
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.tap('确定')
  await signIn(app, mall, 3)
  await app.seePage('/extra/o2o/store/index')
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.tap('塘栖枇杷')
  // This member's ordinary cart isn't empty either.
  await app.tap('购物车')
  await app.tap('自提', { by: '鲜到家' })
  await app.tap('去结算', { by: '鲜到家' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.tap('查看订单')
  await app.tap('待商家接单')
  await app.tap('申请退款', { by: '塘栖枇杷' })
  await app.tap('仅退款(无需退货)')
  for (const [row, option] of [['货物状态', '未收到货'], ['退款原因', '缺货']] as const) {
    await app.tap(row)
    await app.tap(option)
    await app.tap('确定')
  }
  await app.tap('提交')
  await app.tap('确定')
  await app.see('退款中')

  const { afsSn } = mall.afterSales.find(({ orderSn }) => orderSn === ordersOf(mall, 3)[0]!.orderSn)!
  demo.act('agreeAfterSale', { afsSn })
  demo.act('refund', { afsSn })
  await app.tap('退款中')
  await app.see('退款成功')
  await app.back()
  await app.back()
  await app.seePage('/subcontracting/order/list')
  await app.see('到店自提')
})

journey('loads addresses, orders and payment data again after an error', async ({ app, mall }) => {
  const { orderSn, paySn } = orderOf(mall, 'toPay')
  await app.login('member')
  await app.open()
  for (const [path, call, text] of [
    ['/pages/address/list', 'memberAddress/list', '武林广场'],
    ['/subcontracting/order/detail', 'orderInfo/detail', '取消订单'],
    ['/subcontracting/order/pay', 'orderPay/payInfo', '立即支付'],
    ['/subcontracting/order/pay', 'common/payMethod', '立即支付'],
  ] as const) {
    mall.next(call, { state: 255, msg: '系统繁忙' })
    await app.open(path, { orderSn, paySn })
    await app.tap('重新加载')
    await app.see(text)
  }
})

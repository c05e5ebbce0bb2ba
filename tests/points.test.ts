import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import { known } from '../demo/seed/known'
import { journey } from './journey'

journey('finds a goods in the points mall, signs in on the way, and exchanges it once', async ({ app, mall }) => {
  const [member] = mall.members
  const { integral, balance } = member!
  const orders = mall.pointsOrders.length
  await app.open('/standard/point/index/index')
  await app.tap('服饰')
  await app.tap('若川 新疆长绒棉T恤')
  await app.tap('立即兑换')
  await app.tap('黑色')
  await app.see('已选规格：黑色 M')
  await app.tap('增加')
  await app.login('member')
  await app.reload()
  await app.tap('立即兑换')
  await app.tap('黑色')
  await app.tap('增加')
  await app.tap('立即兑换')
  await app.seePage('/standard/point/product/confirm_order')

  // Marked but not confirmed, an amount of points changes nothing.
  await app.tap('积分抵扣')
  await app.tap('900')
  await app.tap('关闭')
  await app.see('-1800')
  await app.tap('积分抵扣')
  await app.tap('900')
  await app.tap('立即使用')
  await app.see('-900')

  mall.next('orderPay/payInfo', { state: 255 })
  await app.tap('提交订单')
  await app.settle()
  await app.tap('提交订单')
  await app.seePage('/standard/point/product/pay')
  expect(mall.pointsOrders.length).toBe(orders + 1)
  const [order] = mall.pointsOrders
  expect(order).toMatchObject({ num: 2, integral: 900, cash: 48.8, state: 10 })
  expect(member!.integral).toBe(integral - 900)

  await app.type('请输入支付密码', password)
  mall.next('orderPay/doPay', { drop: true })
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(order!.state).toBe(20)
  expect(member!.balance).toBeCloseTo(balance - 48.8)
})

journey('never sends an exchange again whose answer was lost', async ({ app, mall }) => {
  app.expectError(/orderOperate\/submit/)
  const orders = mall.pointsOrders.length
  await app.login('member')
  await app.open('/standard/point/product/confirm_order', { productId: known.points.pointsOnly.productId, number: 1 })
  await app.page.route(/orderOperate\/submit/, async (route) => {
    await route.fetch()
    await route.abort()
  })
  await app.tap('提交订单')
  await app.see('订单可能已提交')
  await app.tap('关闭')
  await app.tap('提交订单')
  await app.tap('查看订单')
  await app.seePage('/standard/point/order/list')
  expect(mall.pointsOrders.length).toBe(orders + 1)
  expect(mall.pointsOrders[0]!.state).toBe(20)
})

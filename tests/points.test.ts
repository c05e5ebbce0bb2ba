import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import { cancelPoints } from '../demo/rules/points'
import { known } from '../demo/seed/known'
import { pointsId } from '../demo/seed/points'
import { journey } from './support/journey'
import { signIn } from './support/signIn'

journey('a guest finds goods in the points mall, logs in, and places and pays one order for them', async ({ app, mall }) => {
  const [member] = mall.members
  const { integral, balance } = member!
  const orders = mall.pointsOrders.length
  app.expectError(/doPay/)
  await app.open('/standard/point/index/index')
  await app.tap('服饰')
  await app.tap('若川 新疆长绒棉T恤')
  await app.tap('立即兑换')
  await app.tap('黑色')
  await app.see('已选规格：黑色 M')
  await app.tap('立即兑换')
  await app.tap('确定')
  await signIn(app, mall, 1)
  await app.seePage('/standard/point/product/detail')
  await app.see('黑色 M')

  await app.tap('立即兑换')
  await app.tap('黑色')
  await app.see('已选规格：黑色 M')
  await app.tap('增加')
  await app.tap('立即兑换')
  await app.seePage('/standard/point/product/confirm_order')

  // An amount of points that is selected but not confirmed changes nothing.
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

journey('reports goods that can\'t be loaded, and places no points order before the address is loaded', async ({ app, mall }) => {
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await app.page.route(/mall\/list\?labelId/, (call) => call.abort())
  let lost = 0
  await app.page.route(/memberAddress\/list/, (call) => {
    lost += 1
    return call.abort()
  })
  await app.open('/standard/point/index/index')
  await app.tap('服饰')
  await app.see('重新加载')
  await app.seeNot('今日')

  await app.open('/standard/point/product/confirm_order', { productId: known.points.pointsOnly.productId, number: 1 })
  expect(await app.page.getByText('新建收货地址').filter({ visible: true }).count()).toBe(0)
  const orders = mall.pointsOrders.length
  await app.tap('提交订单')
  // The app loads the addresses when the page opens and again at the tap. Each request is repeated twice.
  await expect.poll(() => lost).toBe(6)
  await app.seeNot('新建收货地址')
  expect(mall.pointsOrders).toHaveLength(orders)
  await app.page.unrouteAll()
  await app.tap('提交订单')
  await app.seePage('/standard/point/order/list')
  expect(mall.pointsOrders[0]!.state).toBe(20)
})

journey('spends no points if the buyer declines them or the server refuses them', async ({ app, mall }) => {
  const [member] = mall.members
  const { integral } = member!
  await app.login('member')
  await app.open('/standard/point/product/confirm_order', { productId: known.points.withSpecs.productId, number: 2 })
  await app.tap('积分抵扣')
  await app.tap('不使用积分')
  await app.tap('积分抵扣')
  await app.tap('[role=radio]')
  mall.next('orderOperate/confirm', { state: 255, msg: '系统繁忙' })
  await app.tap('立即使用')
  await app.hear('系统繁忙')
  await app.tap('提交订单')
  await app.seePage('/standard/point/product/pay')
  expect(mall.pointsOrders[0]!.integral).toBe(0)

  await app.open('/standard/point/product/confirm_order', { productId: known.points.withSpecs.productId, number: 1 })
  mall.next('orderOperate/confirm', { late: 1500 })
  await app.tap('积分抵扣')
  await app.tap('不使用积分')
  await app.tap('提交订单', { now: true })
  await app.seePage('/standard/point/product/pay')
  expect(mall.pointsOrders[0]!.integral).toBe(0)
  expect(member!.integral).toBe(integral)
})

journey('preselects no more points than the member has', async ({ app, mall }) => {
  mall.members[0]!.integral = 1000
  await app.login('member')
  await app.open('/standard/point/product/confirm_order', { productId: known.points.pointsOnly.productId, number: 1 })
  await app.see('600积分 + ￥6.00')
  await app.tap('提交订单')
  await app.seePage('/standard/point/product/pay')
  expect(mall.pointsOrders[0]).toMatchObject({ integral: 600, cash: 6 })
})

journey('places no second points order after a lost response', async ({ app, mall }) => {
  app.expectError(/orderOperate\/submit|order\/list/)
  const orders = mall.pointsOrders.length
  await app.login('member')
  await app.open('/standard/point/product/confirm_order', { productId: known.points.pointsOnly.productId, number: 1 })
  mall.next('orderOperate/submit', { drop: true })
  await app.page.route(/integral\/order\/list/, (route) => mall.pointsOrders.length > orders ? route.abort() : route.continue())
  await app.tap('提交订单')
  await app.hear('网络异常，请稍后重试')
  await app.page.unroute(/integral\/order\/list/)
  await app.tap('提交订单')
  await app.hear('提交成功')
  await app.seePage('/standard/point/order/list')
  expect(mall.pointsOrders.length).toBe(orders + 1)
  expect(mall.pointsOrders[0]!.state).toBe(20)
})

journey('reports a changed price or missing data of the buyer before placing a points order', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/point/product/detail', known.points.newPrice)
  await app.tap('立即兑换')
  await app.tap('立即兑换')
  await app.see('以下商品价格发生变化')
  await app.tap('继续下单')
  await app.seePage('/standard/point/product/confirm_order')
  await app.see('12.00')

  // An order that is paid only in points is still paid only in points after the price change.
  await app.open('/standard/point/product/confirm_order', { productId: known.points.pointsOnly.productId, number: 1 })
  mall.pointsGoods.find(({ goodsId }) => pointsId(goodsId) === known.points.pointsOnly.goodsId)!.integralPrice += 300
  await app.tap('提交订单')
  await app.tap('继续下单')
  await app.seePage('/standard/point/order/list')
  expect(mall.pointsOrders[0]).toMatchObject({ integral: 1500, cash: 0 })

  await app.open('/standard/point/product/confirm_order', { productId: known.points.virtual.productId, number: 1 })
  await app.tap('提交订单')
  await app.see('请输入手机号')
  await app.type('请输入手机号', '13800000001')
  await app.type('请输入数字', '2')
  await app.type('请输入邮箱', 'linxiao.1990@students.information-engineering.example.com')
  await app.tap('提交订单')
  await app.see(',2s后自动跳转订单列表')
  await app.seePage('/standard/point/order/list')
  expect(mall.pointsOrders[0]).toMatchObject({ state: 20, reserve: [{ reserveValue: '13800000001' }, {}, { reserveValue: '2' }, {}, { reserveValue: 'linxiao.1990@students.information-engineering.example.com' }] })
})

journey('cancels, pays, receives and deletes points orders', async ({ app, mall }) => {
  const orderOf = (name: keyof typeof known.pointsOrders) => mall.pointsOrders.find(({ orderSn }) => orderSn === known.pointsOrders[name])
  await app.login('member')
  await app.open('/standard/point/order/list', { state: 1 })
  await app.tap('取消订单', { by: known.pointsOrders.virtualToPay })
  await app.tap('不想买了')
  await app.tap('确定取消')
  await app.tap('确定')
  await app.see('取消成功')
  await app.seeNot(known.pointsOrders.virtualToPay)
  expect(orderOf('virtualToPay')!.state).toBe(0)

  await app.tap(known.pointsOrders.toPay)
  await app.see('自动关闭')
  await app.tap('立即支付')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.seePage('/standard/point/order/detail')
  await app.see('待发货')
  expect(orderOf('toPay')!.state).toBe(20)
  await app.back()

  await app.tap('待收货')
  await app.tap(known.pointsOrders.toReceive)
  await app.tap('查看物流')
  await app.see('【宁波仓】已揽收')
  await app.back()
  await app.tap('确认收货')
  await app.tap('确定')
  await app.seePage('/standard/point/order/list')
  await app.seeNot(known.pointsOrders.toReceive)

  await app.tap('全部')
  await app.see('已完成')
  mall.next('orderOperate/delete', { twice: true })
  await app.tap('删除订单', { by: known.pointsOrders.toReceive })
  await app.tap('确定')
  await app.hear('删除成功')
  await app.seeNot(known.pointsOrders.toReceive)
  expect(orderOf('toReceive')).toBeUndefined()
})

journey('sends points goods to the address chosen before the buyer went back for another size', async ({ app }) => {
  await app.login('member')
  await app.open('/standard/point/product/detail', known.points.pointsOnly)
  await app.tap('立即兑换')
  await app.tap('立即兑换', { by: '购买数量' })
  await app.seePage('/standard/point/product/confirm_order')
  await app.tap('武林广场')
  await app.tap('黄龙时代广场')
  await app.seePage('/standard/point/product/confirm_order')
  await app.back()
  await app.tap('立即兑换')
  await app.tap('立即兑换', { by: '购买数量' })
  await app.seePage('/standard/point/product/confirm_order')
  await app.see('黄龙时代广场')
})

journey('doesn\'t call a points order paid that was cancelled on the payment page', async ({ app, mall }) => {
  const order = mall.pointsOrders.find(({ state, cash }) => state === 10 && cash > 0)!
  await app.login('member')
  await app.open('/standard/point/product/pay', { paySn: order.paySn })
  await app.type('请输入支付密码', password)
  cancelPoints(mall, order, '超时未付款')
  await app.tap('立即支付')
  await app.hear('订单已关闭，无法支付')
  await app.seePage('/standard/point/product/pay')
})

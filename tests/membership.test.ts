import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { callsTo } from './support/records'

journey('cancels one plan, then pays for another with the balance', async ({ app, mall }) => {
  const member = mall.members.find(({ memberId }) => memberId === 1)!
  await app.login('member')
  await app.open('/standard/super/index')
  await app.tap('立即开通')
  await app.tap('月卡')
  await app.tap('立即支付')
  await app.see('支付单号')
  await app.back()

  mall.superOrders[0]!.payment.amount = 9.9
  await app.tap('立即开通')
  await app.tap('立即支付')
  await app.see('你有待支付的订单')
  await app.see('￥9.9')
  await app.tap('取消原订单')
  await app.see('取消成功')
  await app.tap('立即支付')
  // A text that can't be a password isn't sent: the server would count it as a wrong one.
  await app.type('请输入支付密码', '12345')
  await app.tap('立即支付')
  await app.see('请输入6~20位英文、数字或符号')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.see('您已成功购买年卡')
  expect(callsTo(mall, 'memberSuper/pay/doPay')).toHaveLength(1)
  expect(member.superUntil).toBeGreaterThan(mall.clock.now())
  // The previous page is up to date, too.
  await app.back()
  await app.seePage('/standard/super/index')
  await app.see('立即续费')
  expect(member.balance).toBe(8760.88)
  expect(mall.superOrders.map(({ payment }) => payment.state)).toEqual([3, 1])
})

journey('orders at the ordinary price once the membership has ended', async ({ app, mall, demo }) => {
  mall.members.find(({ memberId }) => memberId === 1)!.superUntil = mall.clock.now() + 3_600_000
  await app.login('member')
  demo.act('advance', { minutes: '120' })
  await app.page.clock.setSystemTime(mall.clock.now())
  await app.open('/standard/product/detail', known.goods.withSuperPrice)
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
})

journey('takes another plan after a failed and a cancelled payment', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/super/pay')
  await app.tap('月卡')
  await app.tap('立即支付')
  await app.tap('微信支付')
  for (const [result, message] of [['fail', '支付失败，请重试'], ['cancel', '已取消支付']] as const) {
    await app.phone((phone, value) => void (phone.payResult = value), result)
    await app.tap('立即支付')
    await app.see(message)
  }
  await app.open('/standard/super/pay')
  await app.tap('立即支付')
  await app.tap('取消原订单')
  await app.see('取消成功')
  expect(mall.superOrders.map(({ payment }) => payment.state)).toEqual([3])
})

journey('offers to pay a new order, though the server reports unpaid orders as bought', async ({ app, mall }) => {
  await app.page.route(/superPaySuccess/, (route) => route.fulfill({ json: { state: 200, msg: '', data: { payTypeValue: '年卡', superExpirationTime: '2027-01-01 00:00:00' } } }))
  await app.login('member')
  await app.open('/standard/super/pay')
  await app.tap('立即支付')
  await app.see('选择支付方式')
  expect(mall.superOrders[0]!.payment.state).toBe(2)
})

journey('pays for a membership once, though the response is lost', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/super/superPay', { payType: 2 })
  await app.type('请输入支付密码', password)
  app.expectError(/doPay/)
  mall.next('memberSuper/pay/doPay', { drop: true })
  await app.tap('立即支付')
  await app.see('您已成功购买季卡')
  expect(mall.superOrders).toHaveLength(1)
  expect(mall.members[0]!.balance).toBe(8849.88)
})

journey('buys no second membership while the first payment is unknown', async ({ app, mall, demo }) => {
  const payData = `${demo.url}/demo`
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await app.open('/standard/super/superPay', { payType: 3 })
  await app.page.route(/memberSuper\/pay\/doPay/, (route) => route.fulfill({ json: { state: 200, msg: '', data: { actionType: 'native', payData } } }), { times: 1 })
  await app.tap('微信支付')
  await app.tap('立即支付')
  await app.seePage('/pages/index/skip_to')
  demo.act('paid', { paySn: mall.superOrders[0]!.payment.paySn })
  await app.page.route(/superPaySuccess/, (route) => route.abort())
  await app.back()
  await app.see('订单状态查询失败，请稍后重试')
  await app.page.unroute(/superPaySuccess/)
  await app.tap('重新加载')
  await app.see('您已成功购买年卡')
  expect(mall.superOrders).toHaveLength(1)
})

journey('pays an earlier order only once its price is known', async ({ app }) => {
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await app.page.route(/buySuper/, async (route) => {
    const { data: { paySn } } = await (await route.fetch()).json() as { data: { paySn: string } }
    await route.fulfill({ json: { state: 267, msg: '您有待支付的会员订单', data: { paySn, payType: 2, payTypeValue: '季卡' } } })
  })
  await app.page.route(/superPayInfo|getMemberBalance/, (route) => route.abort())
  await app.open('/standard/super/superPay', { payType: 2 })
  await app.see('支付信息加载失败')
  await app.page.unroute(/superPayInfo|getMemberBalance/)
  await app.tap('重新加载')
  await app.see('39')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.see('您已成功购买季卡')
})

journey('loads the plans and payment methods again after lost requests', async ({ app }) => {
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await app.page.route(/superPayInfo/, (route) => route.abort())
  await app.open('/standard/super/pay')
  await app.see('重新加载')
  await app.page.unroute(/superPayInfo/)
  await app.tap('重新加载')
  await app.page.route(/common\/payMethod/, (route) => route.abort())
  await app.tap('立即支付')
  await app.see('支付信息加载失败')
  await app.page.unroute(/common\/payMethod/)
  await app.tap('重新加载', { by: '支付信息加载失败' })
  await app.see('微信支付')
  await app.see('128')
})

journey('shows the levels, their benefits and the tasks for growth', async ({ app }) => {
  await app.login('member')
  await app.open('/standard/memLev/index')
  await app.tap('优惠券')
  await app.see('共3张')
  await app.tap('确定')
  await app.tap('全部权益')
  await app.see('成长值达到20000')
  await app.back()
  await app.tap('去完成', { by: '发布评价' })
  await app.seePage('/subcontracting/order/list')
})

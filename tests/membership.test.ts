import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import { journey } from './journey'

journey('becomes a paid member with the balance, after calling off another plan', async ({ app, mall }) => {
  const member = mall.members.find(({ memberId }) => memberId === 1)!
  await app.login('member')
  await app.open('/standard/super/index')
  await app.tap('立即开通')
  await app.tap('月卡')
  await app.tap('立即支付')
  await app.see('支付单号')
  await app.back()

  await app.tap('立即开通')
  await app.tap('立即支付')
  await app.see('你有待支付的订单')
  await app.tap('取消原订单')
  await app.see('取消成功')
  await app.tap('立即支付')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.see('您已成功购买年卡')
  expect(member.superUntil).toBeGreaterThan(mall.clock.now())
  // What lies below knows of it, too.
  await app.back()
  await app.seePage('/standard/super/index')
  await app.see('立即续费')
  expect(member.balance).toBe(8760.88)
  expect(mall.superOrders.map(({ payment }) => payment.state)).toEqual([3, 1])
})

journey('pays for a membership once, though the answer of the payment is lost', async ({ app, mall }) => {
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

journey('buys no second membership while nobody can tell whether the first is paid', async ({ app, mall, demo }) => {
  const payData = `${demo.url}/demo`
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await app.open('/standard/super/superPay', { payType: 3 })
  await app.page.route(/memberSuper\/pay\/doPay/, (route) => route.fulfill({ json: { state: 200, msg: '', data: { actionType: 'native', payData } } }), { times: 1 })
  await app.tap('微信支付')
  await app.tap('立即支付')
  await app.seePage('/pages/index/skip_to')
  demo.act('paid', { paySn: mall.superOrders[0]!.payment.paySn })
  await app.page.route(/superPaySuccess/, (route) => route.abort(), { times: 1 })
  await app.back()
  await app.see('订单状态查询失败，请稍后重试')
  await app.tap('重新加载')
  await app.see('您已成功购买年卡')
  expect(mall.superOrders).toHaveLength(1)
})

journey('asks again for what the network kept back, up to the cashier', async ({ app }) => {
  const lose = (call: RegExp) => app.page.route(call, (route) => route.abort(), { times: 1 })
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await lose(/superPayInfo/)
  await app.open('/standard/super/pay')
  await app.tap('重新加载', { by: '页面加载失败' })
  await lose(/common\/payMethod/)
  await app.tap('立即支付')
  await app.tap('重新加载', { by: '支付信息加载失败' })
  await app.see('微信支付')
  await app.see('128')
})

journey('looks at the levels and what they grant, and signs in for growth', async ({ app }) => {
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

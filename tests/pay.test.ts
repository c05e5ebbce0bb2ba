import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import type { Mall } from '../demo/mall'
import { lower } from '../demo/rules/lower'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { payElsewhere } from './support/payElsewhere'
import { callsTo, orderOf } from './support/records'
import { signIn } from './support/signIn'

type OrderName = keyof typeof known.orders

const payments = (mall: Mall) => callsTo(mall, 'orderPay/doPay').length

/** Opens the payment page for one of member 1's orders. `spent` returns the amount that was paid from the member's balance since then. */
const openCashier = async (app: App, mall: Mall, name: OrderName = 'toPay', query = {}) => {
  const { paySn } = orderOf(mall, name)
  const member = mall.members[0]!
  const before = member.balance
  await app.login('member')
  await app.open('/subcontracting/order/pay', { paySn, ...query })
  return {
    price: mall.payments.find((payment) => payment.paySn === paySn)!.amount,
    spent: () => Math.round((before - member.balance) * 100) / 100,
  }
}

/** Loses the response to the next payment request. With "before", the request doesn't reach the server either. */
const loseAnswer = (app: App, when: 'before' | 'after') => app.page.route(/orderPay\/doPay/, async (route) => {
  if (when === 'after') await route.fetch()
  await route.abort()
}, { times: 1 })

const typePassword = (app: App, text = password) => app.type('请输入支付密码', text)

journey('pays with the balance once the password is right, however often the button is tapped', async ({ app, mall }) => {
  const { price, spent } = await openCashier(app, mall)
  mall.members[0]!.payPassword = 'Abc@123!'
  await typePassword(app, 'wrong_one')
  await app.tap('立即支付')
  await app.see('支付密码错误')
  expect(spent()).toBe(0)

  await typePassword(app, 'Abc@123!')
  mall.next('orderPay/doPay', { late: 300 })
  await app.tap('立即支付', { times: 3 })
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(payments(mall)).toBe(2)
  expect(spent()).toBe(price)

  await app.tap('查看订单')
  await app.seePage('/subcontracting/order/list')
})

journey('shows a changed price before it is paid', async ({ app, mall }) => {
  const { spent } = await openCashier(app, mall)
  await typePassword(app)
  lower(mall, orderOf(mall, 'toPay'), { goods: 100, fee: 0 })
  await app.turnAway()
  await app.see('￥100.00')
  lower(mall, orderOf(mall, 'toPay'), { goods: 180, fee: 0 })
  await app.tap('立即支付')
  await app.see('订单金额已更新，请确认后再支付')
  await app.see('￥180.00')
  expect(spent()).toBe(0)
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(spent()).toBe(180)
})

journey('a guest logs in, orders and pays while the phone\'s storage is full', async ({ app, mall }) => {
  await app.open()
  await app.page.evaluate(() => {
    for (let text = 'x'.repeat(1_000_000), count = 0; text; count++) {
      try {
        localStorage.setItem(`fill${count}`, text)
      } catch {
        text = text.slice(text.length / 2 + 1)
      }
    }
  })
  await app.open('/standard/product/detail', known.goods.plain)
  await app.tap('加入购物车')
  await app.tap('加入购物车')
  await app.see('加入购物车失败，请重试')
  await app.open('/standard/product/detail', known.goods.plain)
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.tap('确定')
  await signIn(app, mall, 1)
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.tap('提交订单')
  await typePassword(app)
  await app.tap('立即支付')
  await app.see('交易成功')
})

journey('cancels a WeChat payment, then pays', async ({ app, mall }) => {
  await openCashier(app, mall)
  await payElsewhere(app, 'cancel')
  await app.see('已取消支付')
  await app.seePage('/subcontracting/order/list')
  expect(orderOf(mall, 'toPay').state).toBe(10)

  await openCashier(app, mall)
  await payElsewhere(app, 'pay')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(orderOf(mall, 'toPay').state).toBe(20)
})

journey('shows no ordinary orders in place of a nearby store\'s order that is closed during its payment', async ({ app, mall, demo }) => {
  await openCashier(app, mall, 'nearbyToPay', { shopType: 2 })
  await app.tap('微信支付')
  await app.tap('立即支付')
  await app.see('中途取消')
  demo.act('timeOut', { orderSn: known.orders.nearbyToPay })
  await app.tap('中途取消')
  await app.seePage('/subcontracting/order/list')
  await app.see('这里空空如也')
  await app.settle()
  await app.see('这里空空如也')
})

journey('pays from the list of orders and returns to it', async ({ app, mall }) => {
  const order = orderOf(mall, 'seckillToPay')
  const goods = order.lines[0]!.goodsName
  await app.login('member')
  await app.open('/subcontracting/order/list', { state: 1 })
  await app.tap('立即支付', { by: goods })
  await typePassword(app)
  await app.tap('立即支付')
  await app.see('支付成功!')
  await app.seePage('/subcontracting/order/list')
  await app.seeNot(goods)
  expect(order.state).toBe(20)
})

journey('finds a payment after a lost response', async ({ app, mall }) => {
  app.expectError(/doPay/)
  const { price, spent } = await openCashier(app, mall)
  await typePassword(app)
  mall.next('orderPay/doPay', { drop: true })
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(spent()).toBe(price)
})

journey('doesn\'t pay again while the result of a payment is unknown', async ({ app, mall }) => {
  app.expectError(/doPay/)
  const { price, spent } = await openCashier(app, mall)
  await typePassword(app)
  await loseAnswer(app, 'after')
  for (let time = 0; time < 2; time++) mall.next('orderPay/payResultInfo', { state: 255 })
  for (let time = 0; time < 2; time++) {
    await app.tap('立即支付')
    await app.see('订单状态查询失败，请稍后重试')
    await app.seeNot('订单状态查询失败，请稍后重试')
  }
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(payments(mall)).toBe(1)
  expect(spent()).toBe(price)
})

journey('pays nothing after the buyer has left the page', async ({ app, mall }) => {
  app.expectError(/doPay/)
  const { spent } = await openCashier(app, mall)
  await typePassword(app)
  await loseAnswer(app, 'before')
  await app.tap('立即支付')
  await app.see('网络异常，请稍后重试')
  mall.next('orderPay/payResultInfo', { late: 3000 })
  await app.tap('立即支付')
  await app.back({ now: true })
  await app.seePage('/pages/index/index')
  expect(spent()).toBe(0)
})

journey('pays after a lost request and an expired login', async ({ app, mall }) => {
  app.expectError(/doPay/)
  const { price, spent } = await openCashier(app, mall)
  await typePassword(app)
  await loseAnswer(app, 'before')
  await app.tap('立即支付')
  await app.see('网络异常，请稍后重试')
  mall.next('orderPay/doPay', { state: 266 })
  await app.tap('立即支付')
  await app.see('登录已恢复，请确认订单状态')
  expect(spent()).toBe(0)
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(spent()).toBe(price)
})

journey('finds a payment that the provider\'s app doesn\'t report', async ({ app, mall }) => {
  await openCashier(app, mall)
  await payElsewhere(app, 'silent', { method: '支付宝' })
  await app.settle()
  await app.turnAway()
  await app.seePage('/subcontracting/order/tradeSuccess')
})

journey('finds a payment after a restart, although the page can\'t load its data', async ({ app, mall }) => {
  await openCashier(app, mall)
  await payElsewhere(app, 'silent')
  await app.settle()
  app.expectError(/payMethod|payInfo/)
  await app.page.route(/payMethod|payInfo/, (route) => route.abort())
  await app.reload()
  await app.seePage('/subcontracting/order/tradeSuccess')
})

journey('offers another try for a live room\'s order, then returns to the room', async ({ app, mall }) => {
  await openCashier(app, mall, 'toPayLive')
  await app.phone((phone) => void (phone.payResult = 'fail'))
  await app.tap('微信支付')
  // Neither the amount nor the remaining time can be loaded.
  app.expectError(/payInfo/)
  await app.page.route('**/orderPay/payInfo*', (route) => route.abort())
  await app.tap('立即支付')
  await app.see('交易失败')
  await app.seeNot('支付已超时')
  await app.see('重新加载')
  await app.page.unroute('**/orderPay/payInfo*')
  await app.tap('重新加载')
  await app.see('剩余支付时间')
  await app.tap('重新支付')
  await app.seePage('/subcontracting/order/pay')
  await typePassword(app)
  await app.tap('立即支付')
  await app.see('秒 后自动返回')
  await app.tap('返回直播间')
  await app.seePage('/extra/live/livePlayApp')
  expect(app.page.url()).toContain('live_id=1')
})

journey('waits until the server knows that a live room\'s order is paid', async ({ app, mall, demo }) => {
  const { paySn } = orderOf(mall, 'toPayLive')
  await openCashier(app, mall, 'toPayLive')
  await app.page.route('**/demo/paid', async (route) => {
    setTimeout(() => void demo.act('paid', { paySn }), 1000)
    await route.fulfill({ json: {} })
  })
  await payElsewhere(app, 'pay')
  await app.see('秒 后自动返回')
})

journey('asks for a missing pay password, and recognises a paid order', async ({ app, mall }) => {
  const order = orderOf(mall, 'toPay')
  await app.login('member 2')
  await app.open('/subcontracting/order/pay', { paySn: order.paySn })
  await app.see('未设置支付密码')
  await app.tap('取消')
  await app.tap('立即支付')
  await app.see('未设置支付密码')
  expect(payments(mall)).toBe(0)

  await app.login('member')
  await app.open('/subcontracting/order/pay', { paySn: orderOf(mall, 'toShip').paySn })
  await app.see('该订单已支付,2s后自动跳转订单列表')
  await app.seePage('/subcontracting/order/list')
})

journey('checks the pay password again when the balance is chosen', async ({ app, mall }) => {
  for (let call = 0; call < 2; call++) mall.next('orderPay/payPwdCheck', { state: 255 })
  const { price, spent } = await openCashier(app, mall)
  await app.tap('立即支付')
  await app.seeNot('未设置支付密码')
  await app.tap('余额支付')
  await typePassword(app)
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(spent()).toBe(price)
})

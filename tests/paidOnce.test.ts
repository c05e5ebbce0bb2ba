import { setTimeout as wait } from 'node:timers/promises'
import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import type { App } from './support/app'
import { journey } from './support/journey'
import { payElsewhere } from './support/payElsewhere'
import { callsTo, orderOf } from './support/records'
import type { Who } from './support/session'

interface Cashier {
  /** Opens the page for the payment, beginning at the app's start. */
  enter: (app: App, mall: Mall) => Promise<unknown>
  call: string
  button?: string
  who?: Who
  /** Text on the page after a successful payment. */
  paid: string
}

const confirmBalance = async (app: App, mall: Mall, name: 'presaleBalance' | 'ladderBalance') => {
  const order = orderOf(mall, name)
  const { goodsId, productId, num } = order.lines[0]!
  await app.open('/subcontracting/order/confirmOrder', { goodsId, productId, numbers: num, ifcart: 2, orderSn: order.orderSn })
  await app.tap('去付尾款')
}

const cashiers: Record<string, Cashier> = {
  'an order': { call: 'orderPay/doPay', paid: '交易成功', enter: (app, mall) => app.open('/subcontracting/order/pay', { paySn: orderOf(mall, 'toPay').paySn }) },
  'the balance of a presale': { call: 'orderPay/doPay', paid: '交易成功', enter: (app, mall) => confirmBalance(app, mall, 'presaleBalance') },
  'the balance of a ladder group': { call: 'orderPay/doPay', paid: '交易成功', enter: (app, mall) => confirmBalance(app, mall, 'ladderBalance') },
  'a points order': {
    call: 'orderPay/doPay',
    paid: '支付成功!',
    async enter(app) {
      await app.open('/standard/point/order/list', { state: 1 })
      await app.tap('立即支付')
    },
  },
  'a membership': {
    call: 'memberSuper/pay/doPay',
    paid: '您已成功购买年卡',
    async enter(app, mall) {
      const isOpen = mall.superOrders.length > 0
      await app.open('/standard/super/index')
      await app.tap('立即开通')
      await app.tap('立即支付')
      if (!isOpen) return
      // The first order can't be cancelled, because a payment for it may still arrive.
      await app.tap('取消原订单')
      await app.see('支付结果确认中，请稍后重试')
      await app.tap('支付原订单')
    },
  },
  'the promoters\' gift pack': { call: 'spreader/pay/doPay', paid: '青铜推手', enter: (app) => app.open('/extra/tshou/tsGift/giftPay') },
  'a recharge': {
    call: 'balanceRecharge/recharge',
    button: '确认充值',
    paid: '充值成功',
    async enter(app) {
      await app.open('/pages/balance/balance')
      await app.tap('充值')
      await app.tap('100')
    },
  },
  'the fee of a new store': {
    who: 'member 23',
    call: 'seller/pay/registerPay',
    paid: '恭喜，您的店铺已开通',
    async enter(app) {
      await app.open('/vendor/switch/storeEntry')
      await app.tap('去付款')
    },
  },
}

/** Stops the provider's message to the server about the payment. The test sends it later with the action "paid". */
const holdBackNews = (app: App) => app.page.route('**/demo/paid', (route) => route.fulfill({ json: {} }))
const paidNumber = async (app: App) => {
  const ordered = () => app.phone(({ payments }) => (payments[0]?.orderInfo as { prepayid: string } | undefined)?.prepayid)
  await expect.poll(ordered).toBeTruthy()
  return (await ordered())!
}

for (const [what, cashier] of Object.entries(cashiers)) {
  journey(`pays ${what} once, although the phone closes the app during the payment`, async ({ app, mall, demo }) => {
    const { balance } = mall.members[0]!
    const calls = () => callsTo(mall, cashier.call).length
    await app.login(cashier.who ?? 'member')
    await holdBackNews(app)
    await cashier.enter(app, mall)
    await payElsewhere(app, 'silent', cashier)
    const paySn = await paidNumber(app)
    const numbers = mall.payments.length

    // Begins again at the home page, as after the phone has closed the app.
    await cashier.enter(app, mall)
    await payElsewhere(app, 'silent', cashier)
    await wait(500)
    demo.act('paid', { paySn })
    await app.see(cashier.paid)
    expect(calls()).toBe(1)
    expect(mall.payments).toHaveLength(numbers)
    expect(mall.members[0]!.balance).toBe(balance + (what === 'a recharge' ? 100 : 0))
  })
}

for (const what of ['the balance of a presale', 'the promoters\' gift pack', 'a recharge']) {
  journey(`pays ${what} once, although the money arrives after a reported failure and a restart`, async ({ app, mall, demo }) => {
    const cashier = cashiers[what]!
    await app.login('member')
    await cashier.enter(app, mall)
    await payElsewhere(app, 'fail', cashier)
    await app.see('支付失败')
    const numbers = mall.payments.length

    await cashier.enter(app, mall)
    await app.see('微信支付')
    demo.act('paid', { paySn: mall.payments.at(-1)!.paySn })
    await payElsewhere(app, 'silent', cashier)
    await app.see(cashier.paid)
    expect(callsTo(mall, cashier.call)).toHaveLength(1)
    expect(mall.payments).toHaveLength(numbers)
  })
}

for (const what of ['a membership', 'a recharge', 'the fee of a new store']) {
  journey(`shows that ${what} was paid while the app was closed`, async ({ app, mall }) => {
    const cashier = cashiers[what]!
    await app.login(cashier.who ?? 'member')
    await cashier.enter(app, mall)
    await payElsewhere(app, 'silent', cashier)
    await expect.poll(() => mall.payments.at(-1)!.state).toBe(1)
    await app.reload()
    await app.see(cashier.paid)
    // The payment is no longer stored, so that the next one counts as another payment.
    expect(await app.storage('begunPayments')).toEqual([])
  })
}

for (const what of ['a membership', 'the fee of a new store']) {
  journey(`waits until the server has received the money for ${what}`, async ({ app, mall, demo }) => {
    const cashier = cashiers[what]!
    await app.login(cashier.who ?? 'member')
    await holdBackNews(app)
    await cashier.enter(app, mall)
    await payElsewhere(app, 'pay', cashier)
    const paySn = await paidNumber(app)
    await wait(1000)
    demo.act('paid', { paySn })
    await app.see(cashier.paid)
  })
}

import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import type { Activity } from '../demo/records'
import { findProduct } from '../demo/rules/prices'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo } from './support/records'
import { signIn } from './support/signIn'

const open = (app: App, name: keyof typeof known.goods) => app.open('/standard/product/detail', known.goods[name])

/** Changes the start and end of an activity, given in seconds from now. */
const reschedule = (mall: Mall, name: keyof typeof known.goods, from: number, to: number) => {
  const activity = mall.activities.find(({ goodsId }) => goodsId === known.goods[name].goodsId)!
  const second = Math.ceil(mall.clock.now() / 1000)
  const times: Pick<Activity, 'startTime' | 'endTime'> = { startTime: (second + from) * 1000, endTime: (second + to) * 1000 }
  for (const [key, value] of Object.entries(times)) Object.defineProperty(activity, key, { value, configurable: true, enumerable: true })
}

journey('a buyer can join another buyer\'s group-buying team, but not their own', async ({ app, mall }) => {
  await app.login('member')
  await open(app, 'groupRunning')
  await app.see('9人正在拼单,可直接参与')
  await app.tap('我的团')
  await app.see('参与林晓的拼单')
  await app.seeNot('参加拼团>')
  await app.tap('关闭')

  await app.tap('查看更多>')
  await app.tap('去参团', { by: '阿May' })
  await app.see('参与阿May的拼单')
  await app.tap('参加拼团>')
  await app.tap('去参团', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  expect(new URL(app.page.url()).searchParams.get('spellTeamId')).toBe('9003')
  expect(callsTo(mall, 'orderOperate/check')).toHaveLength(1)
})

journey('a guest joins the chosen team after the login', async ({ app, mall }) => {
  await open(app, 'groupRunning')
  await app.tap('查看更多>')
  await app.tap('去参团', { by: '阿May' })
  await app.tap('参加拼团>')
  await app.tap('去参团', { by: '购买数量' })
  await app.tap('确定', { by: '请登录' })
  await signIn(app, mall, 1)
  await app.see('参与阿May的拼单')
  await app.tap('参加拼团>')
  await app.tap('去参团', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  expect(new URL(app.page.url()).searchParams.get('spellTeamId')).toBe('9003')
})

journey('tells a late buyer that a group-buying team is gone or a seckill is sold out', async ({ app, mall }) => {
  const activityOf = (name: 'groupRunning' | 'seckillRunning') => mall.activities.find(({ goodsId }) => goodsId === known.goods[name].goodsId)!
  await app.login('member')
  await open(app, 'groupRunning')
  await app.tap('查看更多>')
  await app.tap('去参团', { by: '阿May' })
  await app.tap('参加拼团>')
  const group = activityOf('groupRunning')
  if (group.promotionType === 102) group.teams = group.teams.filter(({ spellTeamId }) => spellTeamId !== 9003)
  await app.tap('去参团', { by: '购买数量' })
  await app.tap('确定', { by: '商品促销信息发生变化' })
  await app.tap('查看更多>')
  await app.see('正在拼单')
  await app.seeNot('阿May')

  await open(app, 'seckillRunning')
  await app.tap('立即秒杀')
  const seckill = activityOf('seckillRunning')
  if (seckill.promotionType === 104) seckill.sold = seckill.stock
  await app.tap('立即秒杀', { by: '购买数量' })
  await app.see('已抢完')
})

journey('updates the product page when a seckill begins and ends, with few requests', async ({ app, mall, demo }) => {
  await app.login('member')
  reschedule(mall, 'seckillUpcoming', 600, 1200)
  await app.page.clock.install()
  /** Moves the clocks of the server and of the phone. */
  const tenMinutesLater = async () => {
    demo.act('advance', { minutes: '10' })
    await app.page.clock.fastForward(600_000)
  }
  await open(app, 'seckillUpcoming')
  await app.see('距开始')
  await app.tap('提醒我')
  await app.see('取消提醒')
  await tenMinutesLater()
  await app.see('立即秒杀')
  await app.see('距结束')
  await tenMinutesLater()
  await app.see('立即购买')
  await app.seeNot('距结束')
  expect(callsTo(mall, 'goods/details2').length).toBeLessThanOrEqual(5)
})

journey('reports that a presale has ended when the buyer taps to pay the deposit', async ({ app, mall, demo }) => {
  await app.login('member')
  reschedule(mall, 'presaleDeposit', -600, 600)
  await app.page.clock.install()
  await open(app, 'presaleDeposit')
  await app.tap('立即付定金')
  mall.next('goods/details', { late: 3000 })
  demo.act('advance', { minutes: '10' })
  await app.page.clock.fastForward(600_000)
  await app.tap('立即付定金', { by: '购买数量', now: true })
  await app.see('商品促销信息发生变化')
})

for (const [where, timezoneId, ahead] of [['in another time zone', 'America/Los_Angeles', 0], ['with a clock a day behind', undefined, -86_400_000]] as const) {
  journey(`buys at the group-buying and presale prices on a phone ${where}`, async ({ app, mall }) => {
    if (ahead) await app.page.clock.setSystemTime(Date.now() + ahead)
    await app.login('member')
    for (const [name, button] of [['groupRunning', '去开团'], ['presaleDeposit', '立即付定金']] as const) {
      reschedule(mall, name, -1800, 1800)
      await open(app, name)
      await app.tap(button)
      await app.tap(button, { by: '购买数量' })
      await app.seePage('/subcontracting/order/confirmOrder')
    }
    expect(callsTo(mall, 'orderOperate/check').map(({ data }) => data.promotionType)).toEqual(['102', '103'])
  }, () => ({ timezoneId }))
}

journey('charges a super member the deposit that the product page shows', async ({ app, mall }) => {
  mall.goods.find(({ goodsId }) => goodsId === known.goods.presaleDeposit.goodsId)!.products[0]!.superPrice = 4599
  await app.login('member 3')
  await open(app, 'presaleDeposit')
  await app.tap('立即付定金')
  await app.tap('立即付定金', { by: '￥100.00' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('待付金额：￥100.00')
})

journey('shows the whole presale price beside its deposit with large letters', async ({ app }) => {
  await open(app, 'presaleDeposit')
  await app.page.addStyleTag({ content: ':root body { -webkit-text-size-adjust: 150% }' })
  const [price, deposit] = await Promise.all(['.offer .price', '.state .deposit'].map((part) => app.page.locator(part).boundingBox()))
  expect(price!.x + price!.width).toBeLessThan(deposit!.x)
})

journey('completes the presale of a same-city store', async ({ app, mall }) => {
  const { orderSn, storeId } = mall.orders.find((order) => order.orderSn === known.orders.presaleBalance)!
  const nearby = mall.stores.find((store) => store.storeId === known.stores.nearby)!
  Object.assign(mall.stores.find((store) => store.storeId === storeId)!, { ...nearby, storeId })
  await app.login('member')
  // The buyer is somewhere else now: the order keeps its address.
  await app.open('/extra/o2o/location/index')
  await app.tap('黄龙时代广场')
  await app.open('/subcontracting/order/detail', { orderSn })
  await app.tap('去付款')
  await app.see('送达时间')
  await app.tap('去付尾款')
  await app.seePage('/subcontracting/order/pay')
  const order = mall.orders.find((row) => row.orderSn === orderSn)!
  expect(order.receiver).toMatchObject({ addressAll: '武林广场' })

  // A friend picks the order up.
  Object.assign(order, { deliverMethod: 2, receiver: undefined, pickupMobile: '13900000009' })
  await app.open('/subcontracting/order/detail', { orderSn })
  await app.tap('去付款')
  await app.tap('自提时间')
  await app.tap('明天')
  await app.tap('确定')
  await app.tap('去付尾款')
  await app.seePage('/subcontracting/order/pay')
  expect(order).toMatchObject({ deliverMethod: 2, pickupMobile: '13900000009', pickupTime: expect.stringMatching(/ 09:00-10:00$/) })

  // The order keeps its time when the buyer comes back to pay.
  await app.open('/subcontracting/order/detail', { orderSn })
  await app.tap('去付款')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see(order.pickupTime!)
})

journey('takes a random-amount coupon on the product page, but only as a member', async ({ app, mall }) => {
  await open(app, 'withReviews')
  await app.tap('领券')
  await app.tap('立即领取', { by: '满199元可用' })
  await app.see('请登录')
  expect(callsTo(mall, 'receiveCoupon')).toEqual([])

  await app.login('member 2')
  await open(app, 'withReviews')
  await app.tap('领券')
  await app.tap('立即领取', { by: '随机金额券' })
  await app.see('恭喜您获得')
  await app.tap('关闭', { by: '恭喜您获得' })
  await app.see('已领')
  expect(mall.memberCoupons.filter(({ memberId }) => memberId === 2).map(({ couponId }) => couponId)).toEqual([known.coupons.storeRandom])
})

journey('loads all reviews while scrolling, and only the bad ones in their tab', async ({ app, mall }) => {
  await open(app, 'withReviews')
  await app.tap('查看更多')
  await app.seePage('/standard/product/evaluation')
  const list = app.page.locator('[data-page]:not([inert]) .scroller')
  const rows = () => list.locator('article').count()
  const scrollDown = () => list.evaluate((page) => page.scrollTo(0, page.scrollHeight))
  await expect.poll(rows).toBe(20)
  await scrollDown()
  await expect.poll(rows).toBe(40)
  await app.settle()
  await scrollDown()
  await expect.poll(rows).toBe(45)
  await app.see('数据加载完毕~')

  // The response for the first tab arrives last, after another tab was opened.
  mall.next('goods/comment', { late: 400 })
  const bad = mall.reviews.filter(({ productId, score }) => score < 2 && findProduct(mall, productId)?.goods.goodsId === known.goods.withReviews.goodsId).length
  await app.tap('有图（15）')
  await app.tap(`差评（${bad}）`, { now: true })
  await expect.poll(rows).toBe(bad)
  await app.settle()
  expect(await rows()).toBe(bad)
})

journey('shows an error in a coupon tab that can\'t be loaded, not the coupons of another tab', async ({ app }) => {
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await app.open('/standard/coupon/myCoupon')
  await app.see('立即使用')
  await app.page.route(/coupon\/list/, (call) => call.abort())
  await app.tap('已过期')
  await app.see('加载失败，点击重试')
  await app.seeNot('立即使用')
  await app.page.unroute(/coupon\/list/)
  await app.tap('加载失败，点击重试')
  await app.seeNot('加载失败，点击重试')
})

journey('sets a seckill reminder despite a lost response, and shows the seckill as running after its start', async ({ app, mall }) => {
  app.expectError(/isRemind/)
  await app.login('member')
  await app.open('/standard/seckill/seckill')
  await app.tap('即将开始')
  await app.see('设置提醒')
  mall.next('seckill/isRemind', { drop: true })
  mall.next('seckill/goodsList', { state: 255 })
  await app.tap('设置提醒')
  await app.see('取消提醒')
  expect(mall.reminders.size).toBe(1)

  reschedule(mall, 'seckillUpcoming', -60, 600)
  await app.turnAway()
  await app.seeNot('即将开始')
  await app.see('去抢购')
})

import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { buyNow } from './support/buyNow'
import { journey } from './support/journey'
import { callsTo } from './support/records'

const cashier = '/subcontracting/order/pay'

/** Opens the confirmation of an order at a same-city store, with enough goods for a delivery. */
const buyNearby = (app: App, mall: Mall, storeId: number) => {
  const { products: [product] } = mall.goods.filter((goods) => goods.storeId === storeId && goods.state === 3 && !goods.isVirtual).at(-1)!
  return buyNow(app, { productId: product!.productId, storeId, mType: 1, numbers: 5 })
}

/** Puts a first piece into the cart of a same-city store and opens the confirmation from there. */
const checkOutJuice = async (app: App, mall: Mall) => {
  mall.cartLines = []
  await app.login('member')
  await app.open('/extra/o2o/store/index', { storeId: known.stores.atTheCentre })
  await app.tap('全部商品')
  await app.tap('增加', { by: '鲜榨橙汁 1L' })
  await app.tap('去结算')
}

const chooseTomorrow = async (app: App, row: '送达时间' | '自提时间', time: string) => {
  for (const button of [row, '明天', time, '确定']) await app.tap(button)
}

journey('chooses a time for delivery or pickup and another phone number, also in another time zone', async ({ app, mall }) => {
  await buyNearby(app, mall, known.stores.atTheCentre)
  await app.see('立即配送')
  await chooseTomorrow(app, '送达时间', '14:00 - 15:00')
  await app.see('预约单')
  await app.see('14:00-15:00')

  await app.tap('到店自提')
  await app.tap('修改')
  await app.type('提货手机号', '139')
  await app.tap('自提时间')
  await app.see('13800000001')
  await app.tap('明天')
  await app.tap('10:00 - 11:00')
  await app.tap('确定')
  // A pasted number replaces the one in the field.
  await app.page.locator('#pickup-mobile').focus()
  await app.page.keyboard.insertText('139 0000 0009')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ deliverMethod: 2, pickupMobile: '13900000009', pickupTime: expect.stringMatching(/ 10:00-11:00$/) })
}, () => ({ timezoneId: 'America/Los_Angeles' }))

journey('shows the selected delivery time when its list opens or the day changes', async ({ app, mall }) => {
  await buyNearby(app, mall, known.stores.atTheCentre)
  await chooseTomorrow(app, '送达时间', '18:00 - 19:00')
  await app.tap('送达时间')
  const seeSelected = async (time: string) => {
    const selected = app.page.getByRole('radio', { name: time, checked: true })
    await expect.poll(() => selected.evaluate((button) => {
      const [{ top, bottom }, list] = [button.getBoundingClientRect(), button.closest('ul')!.getBoundingClientRect()]
      return top >= list.top - 1 && bottom <= list.bottom + 1
    })).toBe(true)
  }
  await seeSelected('18:00 - 19:00')
  await app.tap('今天')
  await app.tap('明天')
  await seeSelected('09:00 - 10:00')
})

journey('offers another address or pickup when the server refuses the first one', async ({ app, mall }) => {
  const storeId = known.stores.atTheCentre
  const { products: [product] } = mall.goods.filter((goods) => goods.storeId === storeId && goods.state === 3 && !goods.isVirtual).at(-1)!
  mall.next('orderOperate/confirm', { state: 255, msg: '该地址超出店铺配送范围' })
  await app.login('member')
  await app.open('/subcontracting/order/confirmOrder', { ifcart: 2, isVG: 1, productId: product!.productId, storeId, mType: 1, numbers: 5 })
  await app.hear('该地址超出店铺配送范围')
  await app.tap('到店自提')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ deliverMethod: 2 })
})

journey('keeps the chosen delivery time and the remark while the buyer goes back to add goods', async ({ app, mall, demo }) => {
  await checkOutJuice(app, mall)
  await app.type('订单备注', '少冰')
  await chooseTomorrow(app, '送达时间', '14:00 - 15:00')
  await app.see('预约单')
  // The buyer continues after a break.
  demo.act('advance', { minutes: '40' })
  await app.turnAway()
  await app.back()
  await app.tap('增加', { by: '海苔薯片 大包' })
  await app.tap('去结算')
  await app.see('海苔薯片 大包')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ lines: [{}, {}], remark: '少冰', pickupTime: expect.stringMatching(/ 14:00-15:00$/) })

  // The next order begins with the usual time and without a remark.
  await app.back()
  await app.tap('增加', { by: '鲜榨橙汁 1L' })
  await app.tap('去结算')
  await app.see('立即配送')
  await app.seeNot('少冰')
})

journey('keeps pickup and the remark if the buyer goes back after a submission without a network', async ({ app, mall }) => {
  app.expectError(/ERR_FAILED/)
  await checkOutJuice(app, mall)
  await app.tap('到店自提')
  await app.type('订单备注', '不要花生')
  await app.settle()
  const lost = /orderOperate\/submit|orderInfo\/list/
  await app.page.route(lost, (route) => route.abort())
  await app.tap('提交订单')
  await app.hear('网络异常，请稍后重试')
  await app.page.unroute(lost)
  await app.back()
  await app.tap('去结算')
  await app.see('提货手机号')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ deliverMethod: 2, remark: '不要花生' })
})

journey('shows the new sum if the buyer adds goods after a submission without a network', async ({ app, mall }) => {
  app.expectError(/ERR_FAILED/)
  await checkOutJuice(app, mall)
  await app.tap('到店自提')
  const lost = /orderOperate\/submit|orderInfo\/list/
  await app.page.route(lost, (route) => route.abort())
  await app.tap('提交订单')
  await app.hear('网络异常，请稍后重试')
  await app.page.unroute(lost)
  await app.tap('邻里超市武林店', { by: '商品金额' })
  await app.tap('全部商品')
  await app.tap('增加', { by: '海苔薯片 大包' })
  await app.back()
  await app.see('海苔薯片')
  await app.tap('提交订单')
  await app.seePage(cashier)
})

journey('doesn\'t return to the remark of an abandoned lunch if the buyer leaves the next checkout before it has loaded', async ({ app, mall, demo }) => {
  await checkOutJuice(app, mall)
  await app.type('订单备注', '不要花生')
  await app.back()
  demo.act('advance', { minutes: '300' })
  await app.turnAway()
  mall.next('seller/front/store/detail', { late: 2000 })
  await app.tap('去结算', { now: true })
  await app.see('确认订单')
  await app.back({ now: true })
  await app.tap('去结算')
  await app.see('待付金额')
  await app.seeNot('不要花生')
})

journey('begins the next order without the remark of an order that was placed although its response was lost', async ({ app, mall }) => {
  app.expectError(/ERR_FAILED|orderOperate\/submit/)
  await checkOutJuice(app, mall)
  await app.type('订单备注', '不要花生')
  const list = /orderInfo\/list/
  await app.page.route(list, (route) => route.abort())
  mall.next('orderOperate/submit', { drop: true })
  await app.tap('提交订单')
  await app.hear('网络异常，请稍后重试')
  await app.page.unroute(list)
  await app.type('订单备注', '不要香菜')
  await app.tap('提交订单')
  await app.tap('去支付')
  await app.seePage(cashier)
  await app.back()
  await app.tap('增加', { by: '鲜榨橙汁 1L' })
  await app.tap('去结算')
  await app.see('待付金额')
  await app.seeNot('不要')
})

journey('doesn\'t return to a replaced delivery time after a look at pickup', async ({ app, mall }) => {
  await checkOutJuice(app, mall)
  await chooseTomorrow(app, '送达时间', '14:00 - 15:00')
  await app.back()
  await app.tap('去结算')
  await app.see('预约单')
  for (const button of ['送达时间', '今天', '立即配送', '确定', '到店自提', '送货上门']) await app.tap(button)
  await app.see('立即配送')
})

journey('begins an order hours after an abandoned one with delivery at the usual time', async ({ app, mall, demo }) => {
  await checkOutJuice(app, mall)
  await chooseTomorrow(app, '送达时间', '14:00 - 15:00')
  await app.see('预约单')
  await app.back()

  demo.act('advance', { minutes: '120' })
  await app.tap('去结算')
  await app.see('立即配送')

  await app.tap('到店自提')
  await app.see('提货手机号')
  await app.back()
  demo.act('advance', { minutes: '120' })
  // The first request after the break tells the app the time.
  await app.turnAway()
  await app.settle()
  await app.turnAway()
  await app.tap('去结算')
  await app.see('立即配送')
})

journey('keeps pickup chosen while the buyer goes back from the checkout to the store or the cart', async ({ app, mall }) => {
  await checkOutJuice(app, mall)
  await app.tap('到店自提')
  await app.see('提货手机号')
  await app.back()
  await app.tap('海苔薯片 大包')
  await app.tap('加入购物车')
  await app.tap('加入购物车')
  await app.back()
  await app.tap('去结算')
  await app.see('提货手机号')

  await app.open('/pages/cart/cart')
  await app.tap('配送')
  await app.tap('进店选购')
  await app.back()
  await app.tap('去结算')
  await app.see('立即配送')
  await app.tap('到店自提')
  await app.back()
  await app.tap('增加', { by: '鲜榨橙汁 1L' })
  await app.tap('去结算')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ deliverMethod: 2 })
})

journey('keeps pickup and its phone number while the buyer goes back to the goods page', async ({ app, mall }) => {
  const goods = mall.goods.find(({ storeId, isVirtual }) => storeId === known.stores.atTheCentre && !isVirtual)!
  await app.login('member')
  await app.open('/standard/product/detail', { productId: goods.products[0].productId, goodsId: goods.goodsId })
  const buy = async () => {
    await app.tap('立即购买')
    await app.tap('增加')
    await app.tap('立即购买')
  }
  await buy()
  await app.tap('到店自提')
  await app.tap('修改')
  await app.page.locator('#pickup-mobile').fill('13900000009')
  await app.back()
  await buy()
  await app.see('*3')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ deliverMethod: 2, pickupMobile: '13900000009' })

  // The next order begins with delivery and the buyer's own number.
  await app.back()
  await buy()
  await app.see('立即配送')
  await app.tap('到店自提')
  await app.see('13800000001')
})

journey('keeps pickup and its time if the buyer opens the store from the checkout and orders there, but not for the next order', async ({ app, mall }) => {
  await checkOutJuice(app, mall)
  await app.tap('到店自提')
  await chooseTomorrow(app, '自提时间', '10:00 - 11:00')
  await app.tap('邻里超市武林店', { by: '商品金额' })
  await app.tap('全部商品')
  await app.tap('增加', { by: '海苔薯片 大包' })
  await app.tap('去结算')
  await app.see('海苔薯片 大包')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ lines: [{}, {}], deliverMethod: 2, pickupTime: expect.stringMatching(/ 10:00-11:00$/) })

  // On the way back, the buyer passes the first checkout.
  for (const page of ['/extra/o2o/store/index', '/subcontracting/order/confirmOrder', '/extra/o2o/store/index']) {
    await app.back()
    await app.seePage(page)
  }
  await app.tap('增加', { by: '鲜榨橙汁 1L' })
  await app.tap('去结算')
  await app.see('立即配送')
})

journey('books a visit only for a time at which the service is valid', async ({ app, mall }) => {
  await buyNow(app, { ...known.goods.sameCityLater, storeId: known.stores.nearby, isVG: 2 })
  await app.see('付款完成后48小时后生效')
  await app.tap('提交订单')
  await app.seePage(cashier)
  const [day, span] = mall.orders[0]!.pickupTime!.split(' ')
  expect(Date.parse(`${day}T${span!.slice(0, 5)}+08:00`)).toBeGreaterThan(mall.clock.now() + 47 * 3_600_000)
})

journey('sells no expired service, even if the store asks for no time of the visit', async ({ app, mall }) => {
  const service = mall.goods.find(({ goodsId }) => goodsId === known.goods.sameCityVirtual.goodsId)!
  service.storeId = known.stores.withoutPickupTime
  service.verify = { ...service.verify!, effectivePeriod: 4, effectiveStartTime: '2024-01-01 00:00:00', effectiveEndTime: '2024-12-31 23:59:59' }
  const before = mall.orders.length
  await buyNow(app, { ...known.goods.sameCityVirtual, storeId: service.storeId, isVG: 2 })
  await app.tap('提交订单')
  await app.hear('不在可到店时间段内')
  expect(mall.orders).toHaveLength(before)
})

journey('sends what the buyer has filled in, although the seller edits the service meanwhile', async ({ app, mall }) => {
  const service = mall.goods.find(({ goodsId }) => goodsId === known.goods.sameCityVirtual.goodsId)!
  /** Saves the service with these questions. Each save gives them new ids. */
  const ask = (firstId: number, ...names: string[]) =>
    void (service.reserve = names.map((reserveName, index) => ({ reserveInfoId: firstId + index, reserveName, reserveType: 4, isRequired: 1 })))
  const before = mall.orders.length
  ask(1, '会员账号')
  await buyNow(app, { ...known.goods.sameCityVirtual, storeId: known.stores.nearby, isVG: 2 })
  await app.type('请输入会员账号', 'linxiao88')
  ask(11, '会员账号', '车牌号')
  await app.tap('提交订单')
  await app.hear('请输入车牌号')
  expect(mall.orders.length).toBe(before)
  await app.type('请输入车牌号', '浙A12345')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]!.reserve.map(({ reserveValue }) => reserveValue)).toEqual(['linxiao88', '浙A12345'])
})

journey('reduces the sum by the points that the buyer chooses', async ({ app, mall }) => {
  await buyNow(app, { ...known.goods.plain, numbers: 2 })
  await app.see('118')
  await app.tap('积分抵现')
  await app.tap('500')
  await app.tap('确定')
  await app.see('：¥5')
  await app.see('113')
  await app.tap('积分抵现')
  await app.tap('暂不使用积分')
  await app.see('118')
  await app.tap('200')
  await app.tap('确定')
  await app.see('116')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ integral: 200, sums: { integralCash: 2, total: 116 } })
})

journey('adds the free goods of a coupon, and removes them together with the coupon', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE|ERR_FAILED/)
  await buyNearby(app, mall, known.stores.withFreeGoods)
  mall.next('coupon/receiveCoupon', { drop: true })
  await app.tap('免费领取')
  await app.seeNot('免费商品待领取')
  expect(callsTo(mall, 'coupon/receiveCoupon')).not.toEqual([])
  await app.see('气泡水')
  await app.tap('平台优惠券')
  await app.tap('已选择')
  await app.seeNot('气泡水')
  await app.tap('平台优惠券')
  mall.next('orderOperate/check', { state: 255, msg: '免费商品已领完' })
  await app.tap('点击使用', { by: '无门槛' })
  await app.see('免费商品已领完')
  await app.tap('平台优惠券')
  await app.page.route(/orderOperate\/check/, (route) => route.abort())
  await app.tap('点击使用', { by: '无门槛' })
  await app.see('平台优惠券切换失败')
  await app.page.unroute(/orderOperate\/check/)
  await app.seeNot('气泡水')
  await app.tap('平台优惠券')
  await app.tap('点击使用', { by: '无门槛' })
  await app.see('气泡水')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]!.lines.map(({ num }) => num)).toEqual([5, 1])
})

journey('names the store\'s discount in a same-city order, so that the amounts add up', async ({ app }) => {
  await buyNow(app, { ...known.goods.sameCityPlain, numbers: 2, storeId: known.stores.nearby })
  for (const amount of ['商品金额￥51.80', '配送费￥5.00', '店铺总优惠-￥6.00', '平台优惠券-￥5', '待付金额：￥45.80']) await app.see(amount)
})

journey('reports an invalid phone number for the pickup before placing the order', async ({ app, mall }) => {
  const before = mall.orders.length
  await buyNow(app, { ...known.goods.sameCityPlain, numbers: 2, mType: 2, storeId: known.stores.nearby })
  await app.tap('修改')
  await app.type('提货手机号', '1390000000')
  await app.tap('提交订单')
  await app.see('请输入正确的手机号')
  expect(mall.orders.length).toBe(before)
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ pickupMobile: '13800000001' })
})

journey('returns a choice to the page that needs it, although the phone has closed the app in between', async ({ app }) => {
  const choose = async (question: string, answers: string[], shown: string) => {
    const asking = await app.path()
    await app.tap(question)
    await app.settle()
    await app.reload()
    for (const answer of answers) await app.tap(answer)
    await app.seePage(asking)
    await app.see(shown)
  }
  await buyNow(app, known.goods.plain)
  await choose('林晓', ['林爸爸'], '青山湖科技城')
  await choose('发票', ['需要', '个人', '确定'], '个人 商品明细')
  await app.open('/standard/logistics/logisticsBill', { afsSn: known.afterSales.toSendBack })
  await choose('请选择物流公司', ['顺丰速运'], '顺丰速运')
  await app.login('member 7')
  await app.open('/extra/svideo/svideoRelease')
  await choose('请选择,最多选择3件商品(选填)', ['青屿 白瓷盖碗', '确认'], '已选商品')
})

journey('keeps pickup and its time although the phone closes the app while the buyer uses another app', async ({ app, mall }) => {
  await buyNearby(app, mall, known.stores.atTheCentre)
  for (const text of ['到店自提', '自提时间', '明天', '10:00 - 11:00', '确定']) await app.tap(text)
  await app.turnAway()
  await app.reload()
  await app.see('提货手机号')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ deliverMethod: 2, pickupTime: expect.stringMatching(/ 10:00-11:00$/) })
})

journey('asks a member without a phone number for one before a pickup', async ({ app, mall }) => {
  mall.members[0]!.memberMobile = ''
  await buyNearby(app, mall, known.stores.atTheCentre)
  await app.tap('到店自提')
  await app.tap('提交订单')
  await app.hear('请输入手机号')
  await app.tap('修改')
  await app.type('提货手机号', '13900000009')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ deliverMethod: 2, pickupMobile: '13900000009' })
})

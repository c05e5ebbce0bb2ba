import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { buyNow } from './support/buyNow'
import { journey } from './support/journey'
import { callsTo } from './support/records'

const confirmation = '/subcontracting/order/confirmOrder'
const cashier = '/subcontracting/order/pay'

const putInCart = (mall: Mall, { productId }: { productId: number }, shownPrice: number) =>
  mall.cartLines.push({ cartId: productId, memberId: 1, productId, buyNum: 1, isChecked: true, addedAt: 0, shownPrice })
const submits = (mall: Mall) => callsTo(mall, 'orderOperate/submit').length
/** Returns a function that lists the orders placed since this call. */
const newOrders = (mall: Mall) => {
  const before = new Set(mall.orders.map(({ orderSn }) => orderSn))
  return () => mall.orders.filter(({ orderSn }) => !before.has(orderSn))
}

/** Switches to another app. */
const hide = (app: App) => app.page.evaluate(() => {
  Object.defineProperty(document, 'hidden', { value: true })
  document.dispatchEvent(new Event('visibilitychange'))
})

/** Changes the server's response to a request. */
const rewrite = (app: App, path: RegExp, change: (answer: { data?: unknown }) => object, times = 1) => app.page.route(path, async (route) => {
  const response = await route.fetch()
  await route.fulfill({ response, json: change(await response.json()) })
}, { times })

journey('places an order with a coupon that the buyer has removed and chosen again', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await app.login('member')
  await app.open('/standard/product/detail', known.goods.withReviews)
  await app.tap('立即购买')
  await app.tap('立即购买')
  await app.seePage(confirmation)
  await app.see('734')
  await app.tap('平台优惠券')
  await app.tap('已选择')
  await app.see('744')
  await app.tap('不选择平台优惠券')
  await app.tap('点击使用', { by: '满100元可用' })
  await app.see('734')
  await app.type('订单备注', '请放在门口')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ remark: '请放在门口', sums: { total: 734, platformVoucher: 10 }, receiver: { addressId: 1 } }])
  await app.back()
  await app.seePage('/standard/product/detail')
})

journey('keeps the coupon in the order if the server refuses to remove it', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, known.goods.withReviews)
  await app.see('734')
  await app.tap('平台优惠券')
  mall.next('orderOperate/confirm', { state: 255, msg: '系统繁忙' })
  await app.tap('已选择')
  await app.hear('系统繁忙')
  await app.see('-￥10')
  // The app's request for the existing orders fails, too.
  mall.next('orderInfo/list', { state: 255 })
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ sums: { total: 734, platformVoucher: 10 } }])
})

journey('asks the buyer to confirm a changed price before placing the order', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, known.goods.plain)
  mall.goods.find(({ goodsId }) => goodsId === known.goods.plain.goodsId)!.products[0]!.price = 88
  await app.tap('提交订单')
  await app.see('最新价格')
  expect(ordered()).toEqual([])
  await app.tap('继续下单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ lines: [{ price: 88 }] }])
})

journey('places one order after several quick taps', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, known.goods.plain)
  mall.next('orderOperate/check', { late: 200 })
  mall.next('orderOperate/submit', { late: 400 })
  await app.tap('提交订单', { times: 5 })
  await app.seePage(cashier)
  expect([submits(mall), ordered().length]).toEqual([1, 1])
})

journey('places no order if the buyer goes back before it is sent', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/pages/cart/cart')
  await app.open(confirmation, { ifcart: 2, ...known.goods.plain, numbers: 1, isVG: 1 })
  mall.next('orderOperate/check', { late: 500 })
  await app.tap('提交订单')
  await app.see('正在提交订单')
  await app.back({ now: true })
  await app.seeNot('正在提交订单')
  expect(await app.path()).not.toMatch(/order/)
  expect(submits(mall)).toBe(0)
})

journey('opens no order if the buyer closes the spec dialog while a spec is loading', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/product/detail', known.goods.withTwoSpecs)
  await app.tap('立即购买')
  mall.next('goods/productInfo', { late: 4000 })
  await app.tap('黑色')
  await app.tap('立即购买', { now: true })
  await app.back({ now: true })
  expect(await app.path()).toBe('/standard/product/detail')
  expect(callsTo(mall, 'orderOperate/check')).toEqual([])
})

journey('asks before placing an order again that was being sent when the phone closed the app', async ({ app, mall }) => {
  app.expectError(/ERR_/)
  const ordered = newOrders(mall)
  await buyNow(app, known.goods.plain)
  mall.next('orderOperate/submit', { late: 3000 })
  await app.tap('提交订单')
  await expect.poll(() => ordered().length).toBe(1)
  await app.reload()
  for (const answer of ['取消', '重新下单']) {
    expect(ordered().length).toBe(1)
    await app.tap('提交订单')
    await app.see('之前的订单已提交')
    await app.tap(answer)
  }
  await app.seePage(cashier)
  expect(ordered().length).toBe(2)
})

journey('lowers the number of goods to the purchase limit before placing the order', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, { ...known.goods.orderLimited, numbers: 3 })
  await app.tap('提交订单')
  await app.tap('删除限购数量或商品')
  await app.see('*2')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ lines: [{ num: 2 }] }])
})

journey('shows the lowered quantities of a cart that was above the purchase limit', async ({ app, mall }) => {
  const { sameCityMemberLimited: limited, sameCityPlain: plain } = known.goods
  mall.cartLines = []
  putInCart(mall, limited, 1)
  putInCart(mall, plain, 25.9)
  mall.cartLines[0]!.buyNum = 9
  mall.cartLines[1]!.buyNum = 3
  await app.login('member')
  await app.open(confirmation, { ifcart: 1, cartScene: 'o2o', mType: 1, storeId: known.stores.nearby })
  await app.see('*9')
  await app.tap('提交订单')
  await app.tap('删除限购数量或商品')
  await app.see('*2')
  await app.tap('提交订单')
  await app.seePage(cashier)
})

journey('places one order although its request is repeated or lost', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const ordered = newOrders(mall)
  for (const trouble of [{ twice: true }, { drop: true }, { state: 502, drop: true }]) {
    const before = ordered().length
    await buyNow(app, known.goods.plain)
    mall.next('orderOperate/submit', trouble)
    await app.tap('提交订单')
    if (trouble.state) {
      // The order hasn't reached the server: the next tap sends it again.
      await app.see('网络异常')
      await app.tap('提交订单')
    }
    await app.seePage(cashier)
    expect(ordered().length).toBe(before + 1)
  }
})

journey('places no second order while the result of the first one is unknown', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const ordered = newOrders(mall)
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.seePage(confirmation)
  mall.next('orderOperate/submit', { drop: true })
  // The list of orders can be loaded before the order is sent, but not afterwards.
  mall.next('orderInfo/list', {})
  mall.next('orderInfo/list', { state: 255 })
  mall.next('orderPay/payInfo', { state: 255, msg: '系统繁忙' })
  await app.tap('提交订单')
  await app.see('网络异常')
  await app.tap('提交订单')
  await app.see('系统繁忙')

  // Opening and closing the address book doesn't cause another calculation.
  const calculations = callsTo(mall, 'orderOperate/confirm').length
  await app.tap('.address')
  await app.seePage('/pages/address/list')
  await app.back()
  await app.seePage(confirmation)
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect([submits(mall), new Set(ordered().map(({ paySn }) => paySn)).size, callsTo(mall, 'orderOperate/confirm').length]).toEqual([1, 1, calculations])
})

journey('places a new order if the first one was closed unpaid while the buyer was away', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, known.goods.plain)
  app.expectError(/payInfo/)
  await app.page.route(/orderPay\/payInfo/, (route) => route.abort())
  await app.tap('提交订单')
  await app.hear('网络异常，请稍后重试')
  await app.page.unroute(/orderPay\/payInfo/)
  mall.clock.advance(25 * 3_600_000)
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toHaveLength(2)
})

journey('finds an order after a lost response, although the earlier orders couldn\'t be loaded', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const ordered = newOrders(mall)
  await buyNow(app, known.goods.plain)
  mall.next('orderInfo/list', { state: 255 })
  mall.next('orderOperate/submit', { drop: true })
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect([submits(mall), ordered().length]).toEqual([1, 1])
})

journey('places no order before the buyer has seen the updated sum', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, { ...known.goods.sameCityPlain, numbers: 2, mType: 2, storeId: known.stores.nearby })
  await app.see('提货手机号')
  mall.next('memberAddress/list', { state: 255 })
  await app.tap('送货上门')
  await app.see('获取地址错误')
  await app.tap('提交订单')
  await app.see('订单金额已更新')
  expect(ordered()).toEqual([])

  // The tap takes effect once the sum has been calculated again.
  await app.tap('.foot button')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ deliverMethod: 3 }])
})

journey('shows changes made on another phone before placing the order', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  putInCart(mall, known.goods.withReviews, 799)
  await app.login('member')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.see('734')
  const changes: [change: () => unknown, sum: string][] = [
    [() => putInCart(mall, known.goods.plain, 68), '802'],
    [() => mall.cartLines.pop(), '734'],
    [() => mall.memberCoupons.forEach((copy) => copy.memberId === 1 && (copy.usedAt = Date.now())), '759'],
  ]
  for (const [change, sum] of changes) {
    change()
    await app.tap('提交订单')
    await app.hear('订单金额已更新')
    await app.see(sum)
    // The app is still reading the addresses, one of which changes next.
    await app.settle()
    expect(ordered()).toEqual([])
  }
  mall.addresses.find(({ addressId }) => addressId === 1)!.memberName = '林小晓'
  await app.tap('提交订单')
  await app.hear('收货地址已更新')
  await app.see('林小晓')
  expect(ordered()).toEqual([])
  mall.addresses = mall.addresses.filter(({ addressId }) => addressId !== 1)
  await app.tap('提交订单')
  await app.see('林晓（公司）')
  expect(ordered()).toEqual([])
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ sums: { total: 759 } }])
})

journey('removes goods that can\'t be delivered, and keeps each store\'s remark', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const ordered = newOrders(mall)
  putInCart(mall, known.goods.undeliverable, 4599)
  putInCart(mall, known.goods.withSuperPrice, 249)
  await app.login('member')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.type('订单备注', '沙发请周六送', { by: '皮沙发' })
  await app.type('订单备注', '轻放', { by: '可岚护肤' })
  await app.tap('武林广场')
  await app.tap('青山湖科技城')
  await app.see('以下产品不支持当前地址配送')
  mall.next('cart/checkedCarts', { drop: true })
  await app.tap('移除')
  await app.see('网络异常')

  // The goods was removed, although the response was lost. The app shows the new sum before the order is sent.
  await app.tap('提交订单')
  await app.hear('订单金额已更新')
  await app.seeNot('皮沙发')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ remark: '轻放', lines: [{ productId: known.goods.withSuperPrice.productId }] }])
})

journey('keeps the remark while the buyer adds goods in a store or uses another app, until they go back', async ({ app, mall }) => {
  putInCart(mall, known.goods.withSuperPrice, 249)
  await app.login('member')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.type('订单备注', '轻放')
  await app.tap('可岚护肤')
  await app.tap('全部商品')
  await app.tap('可岚 修护面霜 50g')
  await app.tap('加入购物车')
  await app.tap('加入购物车')
  await app.tap('购物车')
  await app.tap('结算(2)')
  await app.see('可岚 修护面霜 50g')
  await app.see('轻放')

  // The phone closes the app while the buyer uses another one.
  await hide(app)
  await app.reload()
  await app.see('轻放')

  await app.back()
  await app.tap('结算(2)')
  await app.see('可岚 修护面霜 50g')
  await app.seeNot('轻放')

  // The buyer locks the phone while the order is being submitted.
  await app.type('订单备注', '送给妈妈')
  mall.next('orderOperate/submit', { late: 1500 })
  await app.tap('提交订单', { now: true })
  await app.see('正在提交订单')
  await hide(app)
  await app.seePage(cashier)
  expect(await app.storage('goodsRemark')).toBeUndefined()
})

journey('says why an order of goods from the cart couldn\'t be created', async ({ app, mall }) => {
  const [product] = mall.goods.find(({ goodsId }) => goodsId === known.goods.withReviews.goodsId)!.products
  mall.cartLines = []
  putInCart(mall, product!, product!.price)
  await app.login('member')
  await app.open(confirmation, { ifcart: 1, cartScene: 'normal' })
  // The goods sell out while the order is being submitted.
  await app.page.route(/orderOperate.submit/, (call) => {
    product!.stock = 0
    return call.continue()
  })
  await app.tap('提交订单')
  await app.hear('商品库存不足')
  await app.settle()
  expect(app.toasts.at(-1)).toContain('商品库存不足')
})

journey('orders all goods at another address after some couldn\'t be delivered to the first one', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  putInCart(mall, known.goods.undeliverable, 4599)
  putInCart(mall, known.goods.withSuperPrice, 249)
  await app.login('member')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.tap('武林广场')
  await app.tap('青山湖科技城')
  await app.see('以下产品不支持当前地址配送')
  await app.tap('返回')
  await app.tap('青山湖科技城')
  await app.tap('武林广场')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toHaveLength(2)
})

journey('removes goods that are no longer sold, and orders the rest', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  putInCart(mall, known.goods.withReviews, 799)
  putInCart(mall, known.goods.plain, 68)
  await app.login('member')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.see('802')
  mall.goods.find(({ goodsId }) => goodsId === known.goods.plain.goodsId)!.state = 4
  await app.tap('提交订单')
  await app.tap('移除并下单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ sums: { total: 734 }, lines: [{ productId: known.goods.withReviews.productId }] }])
})

journey('applies a coupon change that the buyer makes during a calculation', async ({ app, mall }) => {
  await buyNow(app, known.goods.withReviews)
  mall.next('orderOperate/confirm', { late: 1500 })
  await app.tap('平台优惠券')
  await app.tap('已选择')
  await app.tap('店铺优惠券')
  await app.tap('已选择')
  await app.see('不选择店铺优惠券')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ sums: { platformVoucher: 0, storeVoucher: 0 } })
})

journey('checks the delivery again after the buyer has edited the address', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  const address = mall.addresses.find(({ addressId }) => addressId === 1)!
  const far = '330112000000'
  await buyNow(app, known.goods.undeliverable)
  // The server notices only after the order that it doesn't deliver to this address.
  const { districtCode } = address
  address.districtCode = far
  await app.tap('提交订单')
  await app.tap('选择地址')
  await app.seePage('/pages/address/list')
  await app.tap('编辑')
  await app.type('收货人', '林小晓')
  await app.tap('提交')
  await app.seePage('/pages/address/list')
  await app.back()
  await app.see('当前收货地址不支持配送')

  await app.tap('林小晓')
  await app.tap('编辑')
  await app.type('收货人', '林晓')
  await app.tap('提交')
  await app.seePage('/pages/address/list')
  address.districtCode = districtCode
  await app.back()
  await app.seeNot('当前收货地址不支持配送')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered().length).toBe(1)
})

journey('places the order once a running calculation has finished', async ({ app, mall }) => {
  await buyNow(app, known.goods.plain)
  await app.tap('武林广场')
  mall.next('orderOperate/confirm', { late: 1000 })
  mall.next('orderOperate/confirm', { late: 1000 })
  await app.tap('黄龙时代广场')
  await app.see('待付金额')
  await app.tap('提交订单', { now: true })
  await app.seePage(cashier)
  expect(mall.orders[0]).toMatchObject({ receiver: { addressId: 2 } })
})

journey('places one order although the login is renewed and the new order can\'t be loaded', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, known.goods.plain)
  mall.next('orderOperate/submit', { state: 266 })
  mall.next('orderPay/payInfo', { state: 255, msg: '系统繁忙' })
  await app.tap('提交订单')
  await app.see('系统繁忙')
  expect(await app.path()).toBe(confirmation)

  // After a change, the app would place a second order, so it asks the buyer first.
  await app.type('订单备注', '轻放')
  await app.tap('提交订单')
  await app.see('之前的订单已提交')
  await app.tap('取消')
  await app.type('订单备注', '')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered().length).toBe(1)
})

journey('recalculates the order for another address, and places none for an address without delivery', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  // The server may report an address without delivery as an error.
  await rewrite(app, /checkSaleArea/, ({ data }) => ({ state: data ? 267 : 200, data }), 9)
  await buyNow(app, known.goods.undeliverable)
  await app.tap('武林广场')
  await app.tap('青山湖科技城')
  await app.seePage(confirmation)
  await app.see('当前收货地址不支持配送')
  await app.tap('提交订单')
  await app.tap('青山湖科技城')
  await app.tap('黄龙时代广场')
  await app.seePage(confirmation)
  await app.seeNot('当前收货地址不支持配送')
  expect(callsTo(mall, 'orderOperate/confirm').at(-1)!.data).toMatchObject({ addressId: '2' })
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ receiver: { addressId: 2 } }])
})

journey('sends goods to the buyer if their store presets pickup at a point that can\'t be chosen', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await rewrite(app, /orderOperate\/confirm/, (answer) => {
    const { storeGroupList } = answer.data as { storeGroupList: object[] }
    return { ...answer, data: { ...answer.data as object, storeGroupList: storeGroupList.map((group) => ({ ...group, defaultDeliveryMethod: 2 })) } }
  }, 9)
  await buyNow(app, known.goods.plain)
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ deliverMethod: 1, receiver: { addressId: 1 } }])
})

journey('changes a same-city order from delivery to pickup', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  await buyNow(app, { ...known.goods.sameCityPlain, numbers: 2, mType: 1, storeId: known.stores.nearby })
  await app.see('同城配送')
  await app.tap('到店自提')
  await app.see('提货手机号')
  await app.seeNot('配送费')
  await app.tap('提交订单')
  await app.seePage(cashier)
  expect(ordered()).toMatchObject([{ deliverMethod: 2, pickupMobile: '13800000001', sums: { originalFee: 0 } }])
})

journey('asks for confirmation before placing an order with a closed store', async ({ app, mall }) => {
  const goods = mall.goods.find(({ storeId, state }) => storeId === known.stores.closedWithOrders && state === 3)!
  const ordered = newOrders(mall)
  await app.login('member')
  await app.open(confirmation, { ifcart: 2, productId: goods.products[0]!.productId, numbers: 5, isVG: 1, mType: 1, storeId: goods.storeId })
  await app.tap('提交订单')
  await app.tap('放弃下单')
  expect(ordered()).toEqual([])
  await app.tap('提交订单')
  await app.tap('我已收到，继续下单')
  await app.seePage(cashier)
  expect(ordered().length).toBe(1)
})

journey('opens the balance payment of a deposit order without placing another order', async ({ app, mall }) => {
  const ordered = newOrders(mall)
  const order = mall.orders.find(({ deposit, state }) => state === 10 && deposit?.stage === 102 && deposit.balanceFrom < Date.now())!
  const { goodsId, productId, num } = order.lines[0]!
  await app.login('member')
  await app.open(confirmation, { goodsId, productId, numbers: num, ifcart: 2, orderSn: order.orderSn })
  const exception = { state: 7, stateValue: '以下商品价格发生变化', productList: [{ goodsName: '尾款商品', price: 4500, buyNum: 1 }] }
  await rewrite(app, /balanceConfirm/, () => ({ state: 267, data: exception }))
  await app.tap('去付尾款')
  await app.see('尾款商品')
  expect(callsTo(mall, 'balanceConfirm').at(-1)!.data.productPrice).toBeDefined()
  await app.tap('继续下单')
  await app.seePage(cashier)
  expect([ordered(), submits(mall)]).toEqual([[], 0])
})

journey('offers a coupon that the buyer has claimed in the store before coming back to the order', async ({ app }) => {
  await buyNow(app, { productId: 302001, goodsId: 3020 })
  await app.see('暂无可用店铺优惠券')
  // The buyer saves the mall's coupon for another order.
  await app.tap('-￥10')
  await app.tap('已选择')
  await app.tap('朵栖女装旗舰店')
  await app.tap('优惠券')
  await app.tap('立即领取', { by: '满299元可用' })
  await app.see('领取成功')
  await app.back()
  await app.see('不选择平台优惠券')
  await app.tap('不选择店铺优惠券')
  await app.tap('点击使用', { by: '满299元可用' })
  await app.see('-￥30')
})

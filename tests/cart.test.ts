import { setTimeout as wait } from 'node:timers/promises'
import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { signIn } from './support/signIn'

const { goods } = known
const inCart = (mall: Mall, memberId: number, { productId }: { productId: number }) =>
  mall.cartLines.find((line) => line.memberId === memberId && line.productId === productId)
const putInCart = async (app: App, query: { goodsId: number, productId: number }) => {
  await app.open('/standard/product/detail', query)
  await app.tap('加入购物车')
  await app.tap('加入购物车')
  await app.see('加入购物车成功！')
}

journey('moves a guest\'s cart to the account at login, including the last change', async ({ app, mall }) => {
  await putInCart(app, goods.plain)
  await app.open('/pages/cart/cart')
  await app.tap('增加')
  await app.tap('结算', { now: true })
  await app.see('需要先登录才能下单哦~')
  await app.tap('去登录')
  await signIn(app, mall, 2)
  await app.seePage('/pages/cart/cart')
  await app.see('青屿 白瓷盖碗')
  expect(inCart(mall, 2, goods.plain)?.buyNum).toBe(2)
  expect(await app.storage('cart_list')).toBeUndefined()
  await app.tap('结算')
  await app.seePage('/subcontracting/order/confirmOrder')
})

journey('orders only the goods that a guest has selected before the login', async ({ app, mall }) => {
  await putInCart(app, goods.plain)
  await putInCart(app, goods.withoutReviews)
  await app.open('/pages/cart/cart')
  await app.tap('[role=checkbox][aria-label="青屿 白瓷盖碗"]')
  await app.see('结算(1)')
  await app.tap('结算')
  await app.tap('去登录')
  await signIn(app, mall, 2)
  await app.seePage('/pages/cart/cart')
  await app.see('青屿 白瓷盖碗')
  await app.see('结算(1)')
  expect(inCart(mall, 2, goods.plain)?.isChecked).toBe(false)
})

journey('adds a guest\'s same-city goods to those of the account, but not twice after a lost response', async ({ app, mall }) => {
  // The page editor has put goods of a same-city store on the home page.
  const shown = mall.goods.find(({ goodsId }) => goodsId === 3003)!
  shown.storeId = known.stores.nearby
  const { productId } = shown.products[0]
  mall.cartLines = [productId, goods.plain.productId].map((id, index) =>
    ({ cartId: index, memberId: 2, productId: id, buyNum: 1, isChecked: true, addedAt: 0, shownPrice: 1 }))
  await app.open()
  await app.tap('加入购物车', { by: shown.goodsName })
  await app.tap('加入购物车', { by: shown.goodsName })
  await app.see('加入购物车成功！')
  await app.open('/standard/product/cart')
  await app.tap('小时达购物车')
  await app.tap('去结算')
  await app.tap('去登录')
  mall.next('cart/add', { drop: true })
  app.expectError(/cart\/add/)
  await signIn(app, mall, 2)
  await app.seePage('/standard/product/cart')
  await app.see(shown.goodsName)
  expect(await app.storage('o2o_cart_list')).toBeUndefined()
  expect(inCart(mall, 2, { productId })?.buyNum).toBe(3)
})

journey('keeps a guest\'s cart and selection after a reload, until the guest empties the cart', async ({ app }) => {
  await putInCart(app, goods.plain)
  await putInCart(app, goods.withoutReviews)
  await app.open('/standard/product/cart')
  await app.see('结算(2)')
  await app.tap('[role=checkbox][aria-label="青屿 白瓷盖碗"]')
  await app.see('结算(1)')
  await app.reload()
  await app.see('结算(1)')
  await app.tap('全选')
  await app.tap('管理')
  await app.tap('删除所选')
  await app.tap('确定')
  await app.see('这里空空如也')
})

journey('orders the number that the cart shows, and stays in the cart if the stock is too low', async ({ app, mall, demo }) => {
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.type('数量', '2.5', { by: '青屿 白瓷盖碗' })
  await app.tap('增加', { by: '青屿 白瓷盖碗' })
  await app.tap('增加', { by: '青屿 白瓷盖碗', now: true })
  await app.tap('结算', { now: true })
  await app.seePage('/subcontracting/order/confirmOrder')
  expect(inCart(mall, 3, goods.plain)?.buyNum).toBe(4)

  // The goods is sold out in the meantime: the server refuses the change, and the old number returns.
  await app.back()
  await app.see('结算(5)')
  await app.settle()
  await demo.act('stock', { productId: String(goods.plain.productId), stock: '4' })
  mall.next('cart/changeNum', { late: 800 })
  await app.tap('增加', { by: '青屿 白瓷盖碗' })
  await app.tap('结算', { now: true })
  await app.see('库存不足')
  expect(await app.path()).toBe('/pages/cart/cart')
  expect(inCart(mall, 3, goods.plain)?.buyNum).toBe(4)
})

journey('removes sold-out and invalid goods from the cart', async ({ app, mall }) => {
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.tap('管理')
  await app.tap('[role=checkbox][aria-label="青屿 白瓷盖碗"]')
  await app.tap('删除所选')
  await app.tap('确定')
  await app.seeNot('拓野 竞速碳板跑鞋')
  expect([inCart(mall, 3, goods.chosenSoldOut), inCart(mall, 3, goods.plain)?.buyNum]).toEqual([undefined, 2])
  await app.tap('清空失效商品')
  await app.tap('确定')
  await app.seeNot('失效商品')
})

journey('deletes only the goods that were selected when the question opened', async ({ app, mall }) => {
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.tap('管理')
  mall.next('cart/checkedCarts', { late: 1500, state: 255, msg: '系统繁忙' })
  await app.tap('[role=checkbox][aria-label="青屿 白瓷盖碗"]')
  await app.tap('删除所选', { now: true })
  await app.see('确定删除选中商品?')
  await app.hear('系统繁忙')
  await app.tap('确定')
  await app.see('删除成功')
  expect([inCart(mall, 3, goods.chosenSoldOut), inCart(mall, 3, goods.plain)?.buyNum]).toEqual([undefined, 2])
})

journey('goes down to the pieces that are left by "-", and removes sold-out goods', async ({ app, mall }) => {
  const { productId } = goods.sameCityPlain
  const product = mall.goods.flatMap(({ products }) => products).find((row) => row.productId === productId)!
  mall.cartLines = [{ cartId: 1, memberId: 1, productId, buyNum: 4, isChecked: true, addedAt: 0, shownPrice: product.price }]
  product.stock = 2
  await app.login('member')
  await app.open('/standard/product/cart')
  await app.tap('减少')
  await expect.poll(() => inCart(mall, 1, goods.sameCityPlain)?.buyNum).toBe(2)
  product.stock = 0
  await app.reload()
  await app.tap('减少')
  await app.tap('删除')
  await app.see('删除成功')
  expect(inCart(mall, 1, goods.sameCityPlain)).toBeUndefined()
})

journey('checks out the same-city goods of one store, for pickup', async ({ app }) => {
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.tap('小时达购物车')
  await app.see('差2.00元可结算')
  await app.tap('自提', { by: '茶里有料' })
  await app.tap('去结算', { by: '茶里有料' })
  await app.seePage('/subcontracting/order/confirmOrder')
  const query = new URL(app.page.url()).searchParams
  expect(Object.fromEntries(query)).toMatchObject({ cartScene: 'o2o', mType: '2', storeId: String(known.stores.withFreeGoods) })
})

journey('shows the cart that was filled last, and stays with it when the buyer adds recommended goods or comes back', async ({ app }) => {
  await app.login('member 3')
  await putInCart(app, goods.sameCityPlain)
  await app.tap('购物车')
  // The goods recommended below belong to the ordinary cart.
  await app.tap('.card .add')
  await app.see('加入购物车成功！')
  await app.tap('进店选购')
  await app.seePage('/extra/o2o/store/index')
  await app.back()
  await app.see('进店选购')
})

journey('shows the cart that has goods if the mall shows the other one first', async ({ app, mall }) => {
  await putInCart(app, goods.plain)
  mall.settings.o2o_mobile_cart_default_display = '2'
  await app.open('/pages/cart/cart')
  await app.see('结算')
})

journey('a slow tap on the checkbox of a cart line selects the line, and isn\'t a long press', async ({ app }) => {
  await putInCart(app, goods.plain)
  await app.open('/pages/cart/cart')
  const { x, y } = (await app.page.locator('.line [role=checkbox]').boundingBox())!
  await app.touch('touchStart', { x: x + 10, y: y + 10 })
  await wait(700)
  await app.touch('touchEnd')
  await app.see('结算(0)')
  await app.seeNot('删除商品')
})

journey('a double tap on the cart button opens the quantity dialog, but adds nothing yet', async ({ app }) => {
  await app.open('/standard/product/detail', known.goods.plain)
  await app.tap('加入购物车', { times: 2 })
  await app.see('购买数量')
  expect(await app.storage('cart_list')).toBeUndefined()
})

journey('stays in the cart if a selection can\'t be saved, and orders a changed number despite a lost response', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE|ERR_FAILED/)
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.page.route(/cart\/checkedCarts/, async (route) => {
    await wait(800)
    await route.abort()
  }, { times: 1 })
  await app.tap('[role=checkbox][aria-label="青屿 白瓷盖碗"]')
  await app.tap('结算', { now: true })
  await app.see('网络异常')
  expect(await app.path()).toBe('/pages/cart/cart')

  // The change is saved, but its response is lost: the app shows no error.
  const before = Number(inCart(mall, 3, goods.plain)!.buyNum)
  mall.next('cart/changeNum', { drop: true })
  await app.tap('增加', { by: '青屿 白瓷盖碗' })
  await app.tap('结算')
  await app.seePage('/subcontracting/order/confirmOrder')
  expect(inCart(mall, 3, goods.plain)!.buyNum).toBe(before + 1)
})

journey('removes goods from the cart although the responses are lost', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.tap('管理')
  for (const [call, button, gone] of [['cart/deleteCarts', '删除所选', '拓野 竞速碳板跑鞋'], ['cart/emptyInvalid', '清空失效商品', '失效商品']] as const) {
    if (button === '删除所选') for (const name of ['青屿 白瓷盖碗', '鲸语 Pro 主动降噪耳机']) await app.tap(`[role=checkbox][aria-label="${name}"]`)
    mall.next(call, { drop: true })
    await app.tap(button)
    await app.tap('确定')
    await app.seeNot(gone)
  }
  await app.tap('完成')
  await app.tap('全选')
  await app.see('结算(2)')
  await app.tap('结算')
  await app.seePage('/subcontracting/order/confirmOrder')
})

journey('doesn\'t open the edit mode in the same-city cart', async ({ app }) => {
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.tap('小时达购物车')
  await app.see('去结算')
  await app.page.touchscreen.tap(12, 22)
  await app.see('领券')
})

journey('shows at the next tap that the cart was emptied on another phone', async ({ app, mall }) => {
  await app.login('member')
  const others = mall.cartLines.filter(({ memberId }) => memberId !== 1)
  for (const button of ['增加', '结算']) {
    const { productId } = goods.withReviews
    mall.cartLines = [...others, { cartId: 1, memberId: 1, productId, buyNum: 1, isChecked: true, addedAt: 0, shownPrice: 799 }]
    await app.open('/pages/cart/cart')
    await app.see('鲸语 Pro 主动降噪耳机')
    mall.cartLines = others
    await app.tap(button)
    await app.see('这里空空如也')
  }
  await app.hear('请选择要购买的商品')
})

journey('offers to reload a cart that can\'t be loaded after an order', async ({ app, mall }) => {
  await app.login('member 3')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  mall.next('cart/cartList', { state: 255 })
  await app.back()
  await app.tap('重新加载')
  await app.seeNot('青屿 白瓷盖碗')
})

journey('shows a long colour and size in full where people choose, pack or hand out goods', async ({ app, mall }) => {
  const size = '黑色加绒加厚款（送同色围巾）XL（建议体重135-150斤）'
  for (const { specs } of mall.goods) for (const { values } of specs) for (const value of values) value.specValue = size
  for (const { lines } of mall.orders) for (const line of lines) line.specValues = size
  const pages = [
    ['member 3', '/pages/cart/cart', {}],
    ['member', '/subcontracting/order/list', {}],
    ['member', '/subcontracting/order/detail', { orderSn: known.orders.partlyShipped }],
    ['seller', '/vendor/order/entryList', {}],
    ['seller 17', '/vendor/order/detail', { orderSn: known.pickupOrders.toVerify }],
  ] as const
  for (const [who, path, query] of pages) {
    await app.login(who)
    await app.open(path, query)
    await app.see(size)
    const cut = await app.page.getByText(size).evaluateAll((texts) => texts.filter((text) => text.scrollWidth > text.clientWidth).length)
    expect(cut, path).toBe(0)
  }
})

journey('tells two branches of a chain apart in the cart and in the message centre', async ({ app, mall }) => {
  const name = '鲜到家生鲜星光大道店'
  for (const store of mall.stores) store.storeName = name
  for (const [who, path, tab] of [['member 3', '/pages/cart/cart', '小时达购物车'], ['member', '/standard/chat/list', '消息中心']] as const) {
    await app.login(who)
    await app.open(path)
    await app.tap(tab)
    await app.see(name)
    const cut = await app.page.getByText(name).evaluateAll((texts) => texts.filter((text) => text.scrollWidth > text.clientWidth).length)
    expect(cut, path).toBe(0)
  }
})

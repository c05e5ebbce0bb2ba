import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import { known } from '../demo/seed/known'
import { dayText } from '../demo/time'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo } from './support/records'
import { submitAddress } from './support/submitAddress'

const store = '/extra/o2o/store/index'
const stores = '/extra/o2o/goods/list'
const confirmation = '/subcontracting/order/confirmOrder'

const openStore = async (app: App, storeId: number = known.stores.nearby) => {
  await app.login('member')
  await app.open(store, { storeId })
}

journey('chooses an address, finds a store that delivers there, fills its cart and checks out', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/')
  await app.tap('.home')
  await app.tap('桂花街')
  await app.tap('武林广场')
  await app.seePage('/pages/index/index')
  await app.see('武林广场')

  await app.tap('输入关键字搜索')
  await app.type('请输入关键词', '鲜到家')
  await app.tap('搜索', { by: '搜索' })
  await app.seePage(stores)
  // The search word can still be changed, also after the phone has closed the app.
  await app.reload()
  await app.tap('.field')
  await app.tap('搜索', { by: '搜索' })
  await app.seePage(stores)
  await app.tap('鲜到家生鲜延安路店')
  await app.seePage(store)
  await app.see('距您')
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.see('差3.10起送')
  await app.see('还差33.1元免配送费')

  // A checkout right after the tap includes the added piece.
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.seeNot('差3.10起送')
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.tap('去结算', { now: true })
  await app.seePage(confirmation)
  await app.see('*3')
  const calls = mall.requests.map(({ path }) => path.split('/').at(-1))
  expect(calls.lastIndexOf('changeNum')).toBeLessThan(calls.indexOf('check'))
})

journey('removes ordered goods from the cart that the cards of the home page show', async ({ app }) => {
  await app.login('member')
  await app.open('/')
  await app.tap('.home')
  await app.tap('桂花街')
  await app.tap('武林广场')
  await app.tap('鲜到家生鲜延安路店')
  for (let pieces = 0; pieces < 2; pieces++) await app.tap('增加', { by: '塘栖枇杷' })
  const count = app.page.locator('.card .count')
  await expect.poll(() => count.allTextContents()).toEqual(['2'])
  await app.tap('去结算')
  await app.tap('提交订单')
  await app.type('请输入支付密码', password)
  await app.tap('立即支付')
  await app.tap('返回首页')
  await app.settle()
  expect(await count.count()).toBe(0)
})

journey('renames the days of delivery when a checkout has stayed open overnight', async ({ app, mall }) => {
  await openStore(app)
  for (let pieces = 0; pieces < 3; pieces++) await app.tap('增加', { by: '塘栖枇杷' })
  await app.tap('去结算')
  await app.seePage(confirmation)
  mall.clock.advance(24 * 3_600_000)
  await app.turnAway()
  await app.tap('送达时间')
  await app.see(`${dayText(mall.clock.now()).slice(5)} 今天`)
})

journey('keeps the delivery location that the buyer chose last, although an earlier search finishes later', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/')
  mall.next('geocode/regeo', { late: 3000 })
  const isFound = app.page.waitForResponse(/geocode\/regeo/)
  await app.tap('.home')
  await app.tap('.location button', { now: true })
  await app.tap('武林广场', { now: true })
  await isFound
  await app.settle()
  expect(await app.storage('area_variant')).toMatchObject({ way: 'address' })

  await app.tap('.location button')
  await app.tap('重新定位')
  mall.next('geocode/regeo', { late: 3000 })
  await app.tap('确定')
  await app.see('定位解析中')
  await app.back({ now: true })
  await app.settle()
  expect(await app.storage('area_variant')).toMatchObject({ way: 'address' })

  // Confirming during a new search must not choose a place from the previous list.
  await app.tap('.location button')
  await app.tap('重新定位')
  await app.settle()
  mall.next('place/around', { late: 1500 })
  await app.type('搜索地点', '书店')
  await app.tap('确定', { now: true })
  await app.seePage('/pages/index/index')
  expect(await app.storage('area_variant')).toMatchObject({ way: 'choose', name: expect.stringContaining('书店') })
})

journey('delivers to the edited address, and to the phone\'s position once the address is deleted', async ({ app }) => {
  await app.login('member')
  await app.open('/')
  await app.tap('.home')
  await app.tap('桂花街')
  await app.tap('武林广场')
  await app.seePage('/pages/index/index')
  await app.tap('.location button')
  await app.tap('编辑', { by: '武林广场' })
  await app.tap('武林广场')
  await app.type('搜索地点', '书店')
  await app.tap('书店（城市图书馆店）')
  await app.tap('确定')
  await app.tap('提交')
  await app.seePage('/extra/o2o/location/index')
  await app.back()
  await app.see('书店（城市图书馆店）')

  await app.open('/pages/address/list')
  await app.tap('删除', { by: '书店（城市图书馆店）' })
  await app.tap('确定')
  await app.see('删除成功')
  expect(await app.storage('area_variant')).toMatchObject({ way: 'locate' })
})

journey('delivers to an address that the buyer has just added', async ({ app }) => {
  await app.login('member')
  await app.open('/')
  await app.tap('.home')
  await app.tap('桂花街')
  await app.tap('新建收货地址')
  await submitAddress(app, '陈小满', '13900001111', '城市图书馆')
  await app.seePage('/pages/index/index')
  await app.see('城市图书馆')
})

journey('follows the phone to another place the next day, unless the buyer has chosen a place', async ({ app }) => {
  await app.login('member')
  const openHome = async () => {
    await app.open('/')
    await app.phone((phone) => void (phone.position = { latitude: 30.18, longitude: 120.27 }))
    await app.tap('.home')
  }
  await app.open('/')
  await app.tap('.home')
  await app.see('桂花街')
  await openHome()
  await app.seeNot('桂花街')

  await app.tap('.location button')
  await app.tap('武林广场')
  await app.seePage('/pages/index/index')
  await openHome()
  await app.see('武林广场')
})

journey('follows the phone when it comes home in the evening with the app still open', async ({ app }) => {
  await app.page.clock.install()
  await app.open('/')
  await app.tap('.home')
  await app.see('桂花街')
  await app.phone((phone) => void (phone.position = { latitude: 30.18, longitude: 120.27 }))
  await app.turnAway()
  await app.see('桂花街')
  await app.page.clock.fastForward('07:00:00')
  await app.turnAway()
  await app.seeNot('桂花街')
})

journey('adds goods with specs to a store\'s cart, and removes them there', async ({ app, mall }) => {
  await openStore(app)
  await app.tap('水果')
  await app.tap('进口')
  await app.seeNot('塘栖枇杷')
  await app.tap('选规格', { by: '智利车厘子' })
  await app.tap('1千克')
  await app.see('109')
  // A second tap on a chosen value removes the choice, so that no product is chosen.
  await app.tap('1千克')
  await app.tap('加入购物车')
  await app.see('请选择规格')
  await app.tap('2.5千克')
  await app.tap('增加', { by: '购买数量' })
  await app.tap('加入购物车')
  await app.seeNot('选择规格')

  await app.tap('购物车')
  await app.see('已选2件')
  await app.tap('减少', { by: '2.5千克' })
  await app.see('已选1件')
  await app.tap('减少', { by: '2.5千克' })
  await app.see('购物车是空的')
  expect(mall.cartLines.filter(({ memberId }) => memberId === 1)).toEqual([])
})

journey('orders the rest of a store\'s cart after one of the goods has sold out meanwhile', async ({ app, mall }) => {
  const [gone, other] = mall.goods.filter(({ storeId, state }) => storeId === known.stores.atTheCentre && state === 3).slice(0, 2)
  mall.cartLines = [gone!, other!].map(({ products: [{ productId, price }] }, index) =>
    ({ cartId: 900 + index, memberId: 1, productId, buyNum: 1, isChecked: true, addedAt: 0, shownPrice: price }))
  await openStore(app, known.stores.atTheCentre)
  await app.see('去结算')
  await app.settle()
  gone!.products[0]!.stock = 0
  await app.tap('去结算')
  await app.hear('库存不足')
  await app.tap('去结算')
  await app.seePage(confirmation)
  await app.see(other!.goodsName)
  await app.seeNot(gone!.goodsName)
})

journey('places no order below the store\'s minimum after sold-out goods were removed', async ({ app, mall }) => {
  const { sameCityPlain, sameCityWithSuperPrice } = known.goods
  mall.cartLines = [sameCityPlain, sameCityWithSuperPrice].map(({ productId }, index) =>
    ({ cartId: 900 + index, memberId: 1, productId, buyNum: 1, isChecked: true, addedAt: 0, shownPrice: [25.9, 49.9][index]! }))
  const before = mall.orders.length
  await openStore(app)
  await app.tap('去结算')
  await app.seePage(confirmation)
  mall.goods.find(({ goodsId }) => goodsId === sameCityWithSuperPrice.goodsId)!.products[0]!.stock = 0
  await app.tap('提交订单')
  await app.tap('移除并下单')
  await app.hear('差3.10起送')
  expect(await app.path()).toBe(confirmation)
  expect(mall.orders.length).toBe(before)
})

journey('shows the new sum before ordering the rest, if a discount was lost with the sold-out goods', async ({ app, mall }) => {
  const [side, dish] = [known.goods.sameCityPlain, known.goods.sameCityWithSuperPrice].map(({ goodsId }) => mall.goods.find((row) => row.goodsId === goodsId)!.products[0]!)
  Object.assign(side!, { price: 2 })
  Object.assign(dish!, { price: 78 })
  mall.memberCoupons = []
  mall.cartLines = [side!, dish!].map(({ productId, price }, index) => ({ cartId: 900 + index, memberId: 1, productId, buyNum: 1, isChecked: true, addedAt: 0, shownPrice: price }))
  await openStore(app)
  await app.tap('去结算')
  await app.seePage(confirmation)
  await app.see('-￥10.00')
  side!.stock = 0
  await app.tap('提交订单')
  await app.tap('移除并下单')
  await app.hear('订单金额已更新，请确认后再提交')
  await app.see('-￥3.00')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
})

journey('orders goods that were deselected in the cart once the buyer adds more of them', async ({ app, mall }) => {
  const { productId } = known.goods.sameCityPlain
  mall.cartLines = [{ cartId: 900, memberId: 1, productId, buyNum: 1, isChecked: false, addedAt: 0, shownPrice: 25.9 }]
  await openStore(app)
  await app.see('差29.00起送')
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.tap('去结算')
  await app.seePage(confirmation)
  await app.see('*2')
})

journey('stops at the purchase limit, and allows a smaller order for pickup than for delivery', async ({ app }) => {
  await openStore(app)
  for (const seen of ['差22.10起送', '差15.20起送', '差8.30起送']) {
    await app.tap('增加', { by: '福利鸡蛋' })
    await app.see(seen)
  }
  await app.tap('增加', { by: '福利鸡蛋' })
  await app.see('超过购买上限')
  await app.tap('购物车')
  await app.tap('自提')
  await app.tap('去结算')
  await app.seePage(confirmation)
  await app.see('提货手机号')
})

journey('delivers an order once the buyer has opened the store from it and added enough', async ({ app, mall }) => {
  mall.memberCoupons = [{ couponCode: 'C1', couponId: known.coupons.nearby, memberId: 1, receivedAt: 0 }]
  await openStore(app)
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.tap('购物车')
  await app.tap('自提')
  await app.tap('去结算')
  await app.seePage(confirmation)
  await app.tap('送货上门')
  await app.see('差3.10起送')
  await app.tap('鲜到家生鲜延安路店')
  // On a slow network, the buyer is back before the server knows the goods.
  await app.page.route(/cart.(add|changeNum)/, (route) => setTimeout(() => void route.continue(), 1000))
  await app.tap('增加', { by: '谷饲牛腱子' })
  await app.back({ now: true })
  await app.see('谷饲牛腱子')
  // The coupon stays if the buyer changes the order while it is being calculated again.
  await app.tap('鲜到家生鲜延安路店')
  await app.tap('增加', { by: '塘栖枇杷' })
  mall.next('orderOperate/confirm', { late: 1000 })
  const isAsked = app.page.waitForRequest(/orderOperate.confirm/)
  await app.back({ now: true })
  await isAsked
  await app.tap('自提', { now: true })
  await app.tap('送货上门')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  // The sum has also reached the minimum of the store's coupon.
  expect(mall.orders[0]!.sums).toMatchObject({ goodsAmount: 101.7, storeVoucher: 5 })
})

journey('counts each tap on a slow network, and updates the cart after a lost response', async ({ app, mall }) => {
  await openStore(app)
  const pieces = () => mall.cartLines.filter(({ memberId }) => memberId === 1).map(({ buyNum }) => buyNum)
  await app.see('塘栖枇杷')
  mall.next('cart/add', { late: 1500 })
  for (let tap = 0; tap < 3; tap += 1) await app.tap('增加', { by: '塘栖枇杷', now: true })
  await app.settle()
  await expect.poll(pieces).toEqual([3])

  mall.next('cart/add', { drop: true })
  app.expectError(/cart\/add/)
  await app.tap('增加', { by: '福利鸡蛋' })
  await app.see('加入购物车成功')
  await expect.poll(pieces).toEqual([1, 3])

  await app.tap('减少', { by: '塘栖枇杷' })
  await app.tap('减少', { by: '塘栖枇杷' })
  await app.settle()
  await expect.poll(pieces).toEqual([1, 1])
  mall.next('cart/deleteCarts', { late: 1500 })
  await app.tap('减少', { by: '塘栖枇杷', now: true })
  await app.tap('减少', { by: '福利鸡蛋', now: true })
  await app.see('购物车是空的')
  expect(pieces()).toEqual([])
})

journey('counts each tap on goods that are added together with others on a slow network', async ({ app, mall }) => {
  mall.cartLines = []
  await openStore(app, known.stores.atTheCentre)
  await app.tap('全部商品')
  await app.settle()
  const juice = { by: '鲜榨橙汁 1L', now: true }
  const isAdded = (times: number) => expect.poll(() => callsTo(mall, 'cart/add').length).toBe(times)
  mall.next('cart/add', { late: 1000 })
  await app.tap('增加', { ...juice, times: 3 })
  await isAdded(1)
  mall.next('cart/add', { late: 2500 })
  await isAdded(2)
  const reads: (() => void)[] = []
  let isSlow = true
  await app.page.route(/cartList.*storeId=790001/, async (call) => {
    if (isSlow) await new Promise<void>((resolve) => reads.push(resolve))
    await call.continue()
  })
  mall.next('cart/add', { late: 3500 })
  await app.tap('增加', { by: '海苔薯片 大包', now: true })
  // Each of the two goods reads the cart, one after the other. The page shows the cart only after the second response.
  await expect.poll(() => reads.length).toBeGreaterThan(0)
  await app.page.waitForTimeout(4000)
  reads.shift()!()
  await expect.poll(() => reads.length).toBeGreaterThan(0)
  await app.tap('增加', juice)
  isSlow = false
  reads.forEach((goOn) => goOn())
  await app.settle()
  await expect.poll(() => mall.cartLines.map(({ buyNum }) => buyNum).sort()).toEqual([1, 4])
})

journey('counts a tap right after the return from a goods page on which the buyer has added more pieces', async ({ app, mall }) => {
  const juice = '鲜榨橙汁 1L'
  mall.cartLines = []
  await app.login('member')
  await app.open(store, { storeId: known.stores.atTheCentre })
  await app.tap('全部商品')
  await app.tap('增加', { by: juice })
  await app.settle()
  await app.tap(juice)
  await app.tap('加入购物车')
  await app.tap('增加')
  await app.tap('加入购物车', { by: '购买数量' })
  await app.settle()
  // After the return, the cart loads slowly.
  await app.page.route(/cart.cartList/, (route) => setTimeout(() => void route.continue(), 3000))
  await app.back()
  await app.tap('增加', { by: juice, now: true })
  await expect.poll(() => mall.cartLines[0]!.buyNum).toBe(4)
})

journey('loads a store\'s cart after pieces are added on the store\'s home page, also if the cart couldn\'t be loaded before', async ({ app, mall }) => {
  mall.cartLines = []
  mall.next('cart/cartList', { state: 255 })
  await openStore(app, known.stores.atTheCentre)
  await app.see('加载失败，点击重试')
  await app.tap('加入购物车')
  await app.seeNot('加载失败，点击重试')
  await app.see('去结算')
})

journey('shows pieces in the cart that the buyer has added in the store right before the return', async ({ app, mall }) => {
  mall.cartLines = []
  await openStore(app)
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.settle()
  await app.open('/pages/cart/cart')
  await app.see('差3.10元可结算')
  await app.tap('进店选购')
  // The server takes longer to change the cart than to read it.
  await app.page.route(/cart.changeNum/, (route) => setTimeout(() => void route.continue(), 1000))
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.back({ now: true })
  await app.seePage('/pages/cart/cart')
  await app.seeNot('差3.10元可结算')
})

journey('a guest can view a store, but must log in to fill the cart or follow the store', async ({ app }) => {
  await app.open(store, { storeId: known.stores.atTheCentre })
  await app.tap('全部商品')
  await app.see('购物车是空的')
  await app.tap('增加', { by: '鲜榨橙汁' })
  await app.tap('取消')
  await app.tap('+ 关注')
  await app.see('请登录')
})

journey('finds a place in another city by its name, and reports that no store delivers there', async ({ app }) => {
  await app.open('/')
  await app.tap('.home')
  await app.tap('桂花街')
  await app.tap('小区/写字楼/学校等')
  await app.see('人民广场')
  await app.type('小区/写字楼/学校等', '科技园')
  await app.tap('杭州市')
  await app.tap('S')
  await app.tap('深圳市')
  await app.tap('科技园（城市图书馆店）')
  await app.seePage('/pages/index/index')
  expect(await app.storage('area_variant')).toMatchObject({ way: 'poi', name: '科技园（城市图书馆店）', adcode: expect.stringMatching(/^4403/) })
  await app.see('超出配送范围,请重新定位')
  await app.tap('取消')
  await app.tap('输入关键字搜索')
  await app.type('请输入关键词', '面包')
  await app.tap('搜索', { by: '搜索' })
  await app.see('当前地址暂不支持')
})

journey('shows the same cart in a store\'s search, and returns from a closed store to the list', async ({ app }) => {
  await openStore(app)
  await app.tap('输入商品名')
  await app.type('请输入关键词', '枇杷')
  await app.tap('搜索', { by: '搜索' })
  await app.seePage('/extra/o2o/store/goods')
  await app.tap('增加', { by: '白沙品种' })
  await app.see('差3.10起送')
  await app.tap('清空')
  await app.seePage('/subcontracting/search/search')
  expect(await app.page.locator('[data-page]:not([inert]) input').inputValue()).toBe('')
  await app.type('请输入关键词', '梭子蟹')
  await app.tap('搜索', { by: '搜索' })
  await app.see('已售罄')
  await app.back()
  await app.back()
  await app.seePage(store)
  await app.see('差3.10起送')

  await app.open(stores)
  await app.tap('老街早点')
  await app.see('本店休息啦')
  await app.tap('关闭')
  await app.seePage(stores)
})

journey('shows a loading error, not an empty cart or a missing delivery', async ({ app, mall }) => {
  app.expectError(/ERR_FAILED/)
  const lose = (call: string) => app.page.route(`**/${call}*`, (route) => route.abort())
  const pieces = () => mall.cartLines.filter(({ memberId }) => memberId === 3).map(({ buyNum }) => buyNum)
  const before = pieces()
  await app.login('member 3')
  await lose('cart/cartList')
  await app.open(store, { storeId: known.stores.nearby })
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.hear('网络异常，请稍后重试')
  await app.see('加载失败，点击重试')
  await app.seeNot('购物车是空的')
  await app.page.unroute('**/cart/cartList*')
  await app.tap('增加', { by: '塘栖枇杷' })
  await app.see('去结算')
  // The cart already had two pieces: this tap only loads and shows them.
  expect(pieces()).toEqual(before)

  await app.open('/')
  await app.tap('.home')
  await app.see('桂花街')
  await lose('capacityCity/match')
  await app.open(stores)
  await app.see('加载失败，点击重试')
  await app.seeNot('当前地址暂不支持')
  await app.open('/')
  await app.tap('.home')
  await app.settle()
  await app.seeNot('超出配送范围')
})

journey('lists all goods of a large store without categories', async ({ app, mall }) => {
  const store = mall.stores.find(({ storeId }) => storeId === known.stores.atTheCentre)!
  store.labels = []
  const sample = mall.goods.find(({ storeId, state }) => storeId === store.storeId && state === 3)!
  mall.goods.push(...Array.from({ length: 120 }, (_, index) => ({ ...sample, goodsId: 700_000 + index, goodsName: `货号${index + 1}。` })))
  await openStore(app, store.storeId)
  const toEnd = () => app.page.locator('[data-page$="store/index"] .scroller').evaluate((page) => page.scrollTo(0, page.scrollHeight))
  await app.tap('全部商品')
  await toEnd()
  await app.settle()
  await toEnd()
  await app.see('货号120。')
})

journey('closes the sort menu of the nearby stores, and the list of a store\'s subcategories, by the back key', async ({ app, mall }) => {
  const [shelf] = mall.stores.find(({ storeId }) => storeId === known.stores.nearby)!.labels
  shelf!.children = Array.from({ length: 12 }, (_, index) => ({ innerLabelId: 79000211 + index, innerLabelName: `${index + 1}号产地` }))
  await app.login('member')
  await app.open('/')
  await app.tap('.home')
  await app.tap('更多', { by: '邻里超市武林店' })
  await app.tap('综合')
  await app.tap('起送价最低')
  await app.back()
  await app.seeNot('起送价最低')
  expect(await app.path()).toBe(stores)
  expect(callsTo(mall, 'shopList').at(-1)!.data.sort).toBe('5')

  await app.open(store, { storeId: known.stores.nearby })
  await app.tap('水果')
  await app.tap('更多', { by: '1号产地' })
  await app.see('全部分类')
  await app.back()
  await app.seeNot('全部分类')
  expect(await app.path()).toBe(store)
})

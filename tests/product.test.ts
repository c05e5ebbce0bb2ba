import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo } from './support/records'
import { signIn } from './support/signIn'

const open = (app: App, name: keyof typeof known.goods) => app.open('/standard/product/detail', known.goods[name])
const queryOf = (app: App) => Object.fromEntries(new URL(app.page.url()).searchParams)

interface StoredCart { storeCartGroupList: { promotionCartGroupList: { cartList: { productId: number, buyNum: number, specValues: string }[] }[] }[] }

journey('offers only existing combinations of specs, and adds them to the cart of a guest or a member', async ({ app, mall }) => {
  await open(app, 'withTwoSpecs')
  await app.tap('已选')
  expect(await app.page.getByRole('button', { name: 'L', exact: true }).isDisabled()).toBe(true)
  await app.tap('黑色')
  await app.tap('L')
  await app.see('已选规格： 黑色 L')
  expect(await app.page.getByRole('button', { name: '白色' }).isDisabled()).toBe(true)

  await app.tap('增加')
  await app.tap('加入购物车')
  await app.see('加入购物车成功！')
  await app.tap('加入购物车')
  await app.tap('加入购物车')
  const cart = await app.storage<StoredCart>('cart_list')
  const lines = cart!.storeCartGroupList.flatMap((store) => store.promotionCartGroupList.flatMap(({ cartList }) => cartList))
  expect(lines).toMatchObject([{ buyNum: 4, specValues: '黑色 L ' }])

  await app.login('member 2')
  await open(app, 'withTwoSpecs')
  await app.tap('加入购物车')
  await app.tap('M')
  await app.tap('加入购物车', { by: '购买数量' })
  await app.see('请选择尺码')
  await app.tap('XL')
  await app.tap('加入购物车', { by: '购买数量' })
  await app.seeNot('购买数量')
  const goods = mall.goods.find(({ goodsId }) => goodsId === known.goods.withTwoSpecs.goodsId)!
  const bought = mall.cartLines.filter(({ memberId }) => memberId === 2).map(({ productId }) => productId)
  expect(goods.products.filter(({ productId }) => bought.includes(productId))).toHaveLength(1)
  await app.see('购物车')
})

journey('limits the number of goods to what the member may still buy', async ({ app, mall }) => {
  await app.login('member')
  await open(app, 'memberLimited')
  await app.tap('立即购买')
  await app.tap('增加')
  await app.tap('增加')
  await app.see('超过购买上限')
  await app.see('2')
  await app.type('数量', '9')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  expect(queryOf(app)).toMatchObject({ numbers: '2', ifcart: '2', orderType: '1' })
  expect(callsTo(mall, 'orderOperate/check')).toHaveLength(1)
})

journey('asks a guest to log in before an order, and remembers the product page', async ({ app }) => {
  await open(app, 'groupRunning')
  await app.tap('去开团')
  await app.tap('去开团', { by: '购买数量' })
  await app.see('请登录')
  await app.tap('确定')
  await app.seePage('/pages/public/login')
  expect(await app.storage('fromurl')).toMatchObject({ url: '/standard/product/detail', query: { productId: String(known.goods.groupRunning.productId) } })

  await app.login('member')
  await open(app, 'groupRunning')
  await app.tap('单独买')
  await app.tap('单独买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  expect(queryOf(app)).toMatchObject({ isAloneBuy: 'true', goodsId: String(known.goods.groupRunning.goodsId) })
})

journey('sells a guest the colour, size and quantity that were chosen before the login', async ({ app, mall }) => {
  await open(app, 'withTwoSpecs')
  await app.tap('立即购买')
  await app.tap('黑色')
  await app.tap('L')
  await app.tap('+', { times: 2 })
  await app.tap('立即购买', { by: '购买数量' })
  await app.tap('确定')
  await signIn(app, mall, 2)
  await app.seePage('/standard/product/detail')
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('黑色 L*3')
  await app.back()
  await app.seePage('/standard/product/detail')
  // The page from before the login is closed.
  await app.back()
  await app.seePage('/pages/index/index')
})

journey('shows no buy button for group-buying goods whose price can\'t be loaded', async ({ app }) => {
  await app.login('member')
  app.expectError(/ERR_FAILED/)
  await app.page.route(/spell\/detail/, (call) => call.abort())
  await open(app, 'groupRunning')
  await app.see('商品加载失败')
  await app.seeNot('立即购买')
  await app.page.unroute(/spell\/detail/)
  await app.tap('重新加载')
  await app.see('去开团')
})

journey('orders the colour that the buyer chose while the page was reloading', async ({ app, mall }) => {
  await app.login('member')
  await open(app, 'withTwoSpecs')
  await app.tap('立即购买')
  await app.tap('XL')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  mall.next('goods/details2', { late: 1500 })
  await app.back()
  await app.tap('立即购买', { now: true })
  await app.tap('黑色', { now: true })
  await app.settle()
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('黑色')
})

journey('keeps the address chosen at the checkout if the buyer orders again while the page is reloading', async ({ app, mall }) => {
  await app.login('member')
  await open(app, 'withTwoSpecs')
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.tap('武林广场')
  await app.tap('黄龙时代广场')
  await app.seePage('/subcontracting/order/confirmOrder')
  mall.next('goods/details2', { late: 5000 })
  await app.back()
  await app.tap('立即购买', { now: true })
  await app.tap('立即购买', { by: '购买数量', now: true })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('黄龙时代广场')
})

journey('keeps the chosen place, a favourite and a reminder while the page is reloading', async ({ app, mall }) => {
  await app.login('member')
  mall.next('memberAddress/list', { late: 4000 })
  await app.page.goto(`/standard/product/detail?productId=${known.goods.seckillUpcoming.productId}`)
  // On a slow network, the buyer taps before the addresses are loaded.
  await expect.poll(() => callsTo(mall, 'memberAddress/list').length).toBe(1)
  await app.tap('送至', { now: true })
  await app.tap('选择其他地址')
  await app.tap('确定')
  for (const [button, done, path] of [['收藏', '已收藏', 'goods/details'], ['提醒我', '取消提醒', 'seckill/detail']] as const) {
    await app.tap('店铺')
    await app.seePage('/standard/store/shopHomePage')
    mall.next(path, { late: 2500 })
    await app.back()
    await app.tap(button, { now: true })
    await app.settle()
    await app.see(done)
  }
  await app.see('人民广场')
})

journey('sets a seckill reminder once, although the response is lost', async ({ app, mall }) => {
  await app.login('member')
  app.expectError(/ERR_EMPTY_RESPONSE/)
  await open(app, 'seckillUpcoming')
  mall.next('seckill/isRemind', { drop: true })
  await app.tap('提醒我')
  await app.see('取消提醒')
  expect(mall.reminders.size).toBe(1)
})

journey('reports a changed price before the order, and shows it on the product page afterwards', async ({ app, mall }) => {
  await app.login('member')
  await open(app, 'plain')
  const { products: [product] } = mall.goods.find(({ goodsId }) => goodsId === known.goods.plain.goodsId)!
  product!.price = 88
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.see('最新价格：')
  await app.tap('继续下单')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.back()
  await app.seePage('/standard/product/detail')
  await app.see('88')
})

journey('loads the product page again after an error', async ({ app, mall }) => {
  mall.next('goods/details2', { state: 255, msg: '系统繁忙' })
  await open(app, 'plain')
  await app.see('系统繁忙')
  await app.tap('重新加载')
  await app.tap('立即购买')
  await app.see('购买数量')
})

journey('prevents a purchase for an address without delivery', async ({ app }) => {
  await app.login('member')
  await open(app, 'undeliverable')
  await app.see('99.00元')
  await app.tap('送至')
  await app.tap('青山湖科技城')
  await app.see('当前收货地址不支持配送，请修改收货地址')
  await app.tap('关闭')
  await app.tap('立即购买')
  await app.seeNot('购买数量')
  await app.tap('送至')
  await app.tap('武林广场')
  await app.tap('立即购买')
  await app.see('购买数量')
})

journey('stores the promoter of a shared link, and reports the promoter after the login', async ({ app, mall }) => {
  const thanks = () => callsTo(mall, 'editRelation').map(({ data }) => data.spreaderMemberId)
  await app.open('/standard/product/detail', { ...known.goods.plain, u: 'Nw==' })
  expect(await app.storage('u')).toBe('Nw==')
  expect(thanks()).toEqual([])
  await app.login('member 2')
  await app.open('/standard/product/detail', { ...known.goods.plain, u: 'Nw==' })
  expect(thanks()).toEqual(['Nw=='])
  expect(await app.storage('u')).toBeUndefined()
})

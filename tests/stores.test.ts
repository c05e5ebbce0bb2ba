import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { timeText } from '../demo/time'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo } from './support/records'

const { stores } = known
const shop = '/standard/store/shopHomePage'

const scrollDown = async (app: App) => {
  await app.settle()
  await app.page.locator('[data-page]:not([inert]) .scroller').last().evaluate((page) => page.scrollTo(0, page.scrollHeight))
}

journey('finds a store by its name, follows it, takes a coupon, and orders from it', async ({ app, mall }) => {
  await app.login('member 2')
  await app.open('/standard/store/list')
  await app.type('请输入店铺名称', '没有的店')
  await app.tap('搜索')
  await app.see('暂无数据')
  await app.type('请输入店铺名称', 'Lumenda')
  await app.tap('搜索')
  await app.tap('进店')
  await app.seePage(shop)

  // The store's welcome popup appears once a day.
  await app.tap('关闭')
  await app.tap('关注')
  await app.see('已关注')
  await app.see('128601')

  await app.tap('优惠券')
  await scrollDown(app)
  await app.see(`-${timeText(mall.coupons.find(({ couponId }) => couponId === known.coupons.storeMore1)!.endTime)}`)
  await app.tap('立即领取', { by: '满 300 减 30' })
  await app.see('领取成功')
  await app.see('已领取')
  expect(mall.memberCoupons.filter(({ memberId }) => memberId === 2).map(({ couponId }) => couponId)).toEqual([known.coupons.storeMore1])

  await app.tap('搜索店铺内商品')
  await app.type('搜索店铺内商品', '耳机')
  await app.tap('搜索')
  await app.tap('降噪')
  await app.seePage('/standard/product/detail')
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')

  await app.open(shop, { vid: stores.own })
  await app.see('已关注')
  await app.seeNot('关闭')
})

journey('takes two coupons in quick succession, and a third one despite a lost response', async ({ app, mall }) => {
  await app.login('member 2')
  await app.open(shop, { vid: stores.own })
  await app.tap('关闭')
  await app.tap('优惠券')
  const received = () => mall.memberCoupons.filter(({ memberId }) => memberId === 2).length
  const coupons = app.page.locator('[data-page]:not([inert])')
  const buttons = coupons.getByText('立即领取')
  const taken = () => coupons.getByText('已领取').count()
  await buttons.nth(2).waitFor()
  mall.next('coupon/receiveCoupon', { late: 1500 })
  const [first, second] = await buttons.elementHandles()
  await first!.click()
  await second!.click()
  await expect.poll(taken).toBe(2)
  expect(received()).toBe(2)

  mall.next('coupon/receiveCoupon', { drop: true })
  app.expectError(/receiveCoupon/)
  await buttons.first().click()
  await expect.poll(taken).toBe(3)
  expect(received()).toBe(3)
})

journey('marks one followed store as special, and unfollows another', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/store/attentionStore')
  const followed = () => mall.followedStores.filter(({ memberId }) => memberId === 1)
  const count = followed().length
  await app.sweep('木野家居')
  await app.tap('设为')
  await app.see('特别关注成功！')
  expect(followed().filter(({ isTop }) => isTop)).toHaveLength(3)
  await app.sweep('云梧电脑专营')
  await app.tap('取消关注')
  await app.seeNot('云梧电脑专营')
  expect(followed()).toHaveLength(count - 1)
})

journey('asks a guest to log in to follow or contact a store, but not to sort its goods', async ({ app, mall }) => {
  await app.open(shop, { vid: stores.withFiveGoods })
  for (const wish of ['关注', '客服']) {
    await app.tap(wish)
    await app.see('请登录')
    await app.tap('取消')
  }
  await app.tap('价格')
  await app.tap('价格')
  await app.tap('人气')
  await app.settle()
  const sorts = callsTo(mall, 'goodsList').map(({ data }) => data.sort)
  expect(sorts).toEqual(['0', '4', '3', '5'])
  expect(callsTo(mall, 'followStore/update')).toEqual([])
})

journey('opens a same-city store\'s own home page from a link, and offers the mall in place of a closed store', async ({ app }) => {
  await app.open(shop, { vid: stores.nearby })
  await app.seePage('/extra/o2o/store/index')
  expect(await app.page.locator('[data-page]').count()).toBe(1)
  expect(new URL(app.page.url()).searchParams.get('storeId')).toBe(String(stores.nearby))

  await app.open(shop, { vid: stores.gone })
  await app.see('该店铺已关闭')
  await app.tap('进入首页')
  await app.seePage('/pages/index/index')
})

journey('shows the goods of a store whose home page can\'t be loaded', async ({ app }) => {
  app.expectError(/ERR_FAILED/)
  await app.page.route('**/deco/storeIndex*', (call) => call.abort())
  await app.open(shop, { vid: stores.own })
  await app.see('部分内容加载失败')
  await app.see('人已付款')
  await app.seeNot('店铺首页')
  await app.page.unroute('**/deco/storeIndex*')
  await app.tap('重新加载')
  await app.see('店铺首页')
})

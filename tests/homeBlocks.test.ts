import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'

/** Scrolls down until a text appears. Blocks are rendered only when they are near the screen. */
const scrollTo = async (app: App, text: string) => {
  const scroller = app.page.locator('[data-page]:not([inert]) .scroller')
  for (let screens = 0; screens < 12 && !await app.page.getByText(text).count(); screens += 1) {
    await scroller.evaluate((page) => page.scrollBy(0, page.clientHeight / 2))
    await app.settle()
  }
  await app.see(text)
}

journey('lists the goods of a live stream on the home page, and opens the live room', async ({ app, mall }) => {
  const room = mall.lives.find(({ liveId }) => liveId === known.lives.onAir)!
  // Keeps a single live room: with several, the carousel would move on by itself.
  mall.lives = [room]
  room.goodsIds = mall.goods.filter(({ state, storeId }) => state === 3 && storeId < 790000).slice(0, 23).map(({ goodsId }) => goodsId)
  // Responses about live rooms may have `code` in place of `state`.
  await app.page.route(/v3\/video\/.*live/i, async (route) => {
    const response = await route.fetch()
    const { state, ...answer } = await response.json()
    await route.fulfill({ response, json: { ...answer, code: state } })
  })
  await app.open()
  const isPlaying = () => mall.requests.some(({ path }) => path.endsWith('live/playingPage'))
  expect(isPlaying()).toBe(false)
  await scrollTo(app, '直播低价')
  await app.page.getByText('直播低价').first().scrollIntoViewIfNeeded()
  await expect.poll(isPlaying).toBe(true)
  await app.tap('更多 >', { by: '12089人正在看' })
  const goods = app.page.locator('[role=dialog] article')
  await expect.poll(() => goods.count()).toBe(10)
  const toEnd = () => app.page.locator('[role=dialog] .list').evaluate((list) => list.scrollTo(0, list.scrollHeight))
  await toEnd()
  await expect.poll(() => goods.count()).toBe(20)
  await toEnd()
  await app.see('没有更多了')
  expect(await goods.count()).toBe(23)

  await app.tap('购买', { by: '没有更多了' })
  await app.seePage('/standard/product/detail')
  await app.back()
  await app.seePage('/pages/index/index')
  expect(await goods.count()).toBe(0)
  await app.tap('12089人正在看')
  await app.seePage('/extra/live/livePlayApp')
  expect(Object.fromEntries(new URL(app.page.url()).searchParams)).toEqual({ live_id: '1', enterSource: 'HOME_CAROUSEL', shopType: '1' })
  await app.see('说点什么')
})

journey('lays out the live carousel correctly if it was loaded while a category was shown', async ({ app, mall }) => {
  mall.next('liveCarousel', { late: 1500 })
  await app.open()
  await app.tap('手机数码', { now: true })
  await app.settle()
  await app.tap('首页', { by: '手机数码' })
  await scrollTo(app, '直播低价')
  const width = () => app.page.locator('.van-swipe__track', { hasText: '直播低价' }).evaluate((track) => track.clientWidth)
  await expect.poll(width).toBeGreaterThan(700)
})

journey('shows a small live window on a home page without live carousel, until the user closes it', async ({ app, mall }) => {
  mall.settings.home_live_carousel = '0'
  await app.open()
  await app.see('12089观看')
  const heightOf = async () => (await app.page.getByText('12089观看').boundingBox())!.y
  const height = await heightOf()
  // Makes the window less high, as a keyboard does.
  await app.page.setViewportSize({ width: 375, height: 712 })
  await expect.poll(heightOf).toBeCloseTo(height - 100)
  await app.tap('12089观看')
  await app.seePage('/extra/live/livePlayApp')
  await app.back()
  await app.tap('关闭')
  await app.seeNot('12089观看')
  await app.tap('#home_top .home')
  await app.see('附近热卖')
  await app.tap('#home_top .home')
  await app.see('今日特惠')
  await app.seeNot('12089观看')
})

journey('opens works and live streams from a topic page', async ({ app }) => {
  await app.open('/pages/index/topic', { id: 4 })
  await app.tap('更多直播 >')
  await app.seePage('/extra/live/liveList')
  await app.back()
  await scrollTo(app, '穿搭灵感')
  await app.tap('一条裙子的五种穿法')
  await app.seePage('/extra/graphic/graphicDetail')
  await app.back()
  await app.tap('更多视频 >', { by: '穿搭灵感' })
  await app.seePage('/extra/svideo/svideoList')
})

journey('shows the number of goods in the cart on the home page and on a topic page', async ({ app }) => {
  await app.login('member 2')
  await app.open()
  await app.tap('#home_top .home')
  await app.see('共0款商品,合计购买0件。')
  await scrollTo(app, '附近热卖')
  await app.tap('加入购物车')
  await app.see('共1款商品,合计购买1件。')
  await app.tap('去购物车')
  await app.seePage('/standard/product/cart')
  await app.open('/pages/index/topic', { id: 3 })
  const button = app.page.locator('.drag')
  await expect.poll(() => button.textContent()).toBe('1')
  // After the keyboard has closed, the button is back at its place.
  const before = await button.boundingBox()
  for (const height of [250, 812]) {
    await app.page.setViewportSize({ width: 375, height })
    await app.settle()
  }
  expect(await button.boundingBox()).toEqual(before)
  await app.tap('.drag')
  await app.seePage('/standard/product/cart')
})

journey('tells the buyer that no nearby store delivers to the current location', async ({ app, mall }) => {
  mall.next('capacityCity/match', { state: 255 })
  await app.open()
  await app.tap('#home_top .home')
  await app.see('超出配送范围,请重新定位')
  await app.see('邻里超市武林店')
  await app.tap('去设置')
  await app.seePage('/extra/o2o/location/index')
})

journey('previews the draft of one home page, and shows the other one as published', async ({ app, mall }) => {
  const asked = () => mall.requests.filter(({ path }) => path.endsWith('deco/index')).map(({ data }) => data.homeId ?? data.type ?? 'mall')
  const colour = () => app.page.locator('.preview').evaluate((page) => getComputedStyle(page).getPropertyValue('--color_main'))
  await app.open('/pages/index/preview', { id: 2, homeType: 'O2O' })
  await app.see('附近热卖')
  expect(await colour()).toBe('#fb2d2d')
  await app.tap('#home_top .home')
  await app.see('今日特惠')
  expect(asked()).toEqual(['2', 'mall'])
  expect(await colour()).toBe('#58c144')

  mall.settings.o2o_is_enable = '0'
  mall.next('deco/index', { state: 255 })
  await app.open('/pages/index/preview', { id: 1 })
  await app.tap('重新加载')
  await app.see('今日特惠')
  await app.open('/pages/index/preview', { id: 4, source: 'templateMarket' })
  await app.see('正在直播')
})

journey('finds same-city goods through the links of a same-city topic and store', async ({ app }) => {
  const line = { type: 'gonggao', is_show: 1, show_style: 'one', text: '时令水果', url_type: 'keyword', url: '车厘子' }
  await app.page.route(/deco\/(special|storeIndex)/, (route) => route.fulfill({ json: { state: 200, data: { data: JSON.stringify([line]) } } }))
  for (const [page, query] of [['/pages/index/topic', { id: 11, type: 'o2o_topic' }], ['/extra/o2o/store/index', { storeId: known.stores.nearby }]] as const) {
    await app.open(page, query)
    await app.tap('时令水果')
    await app.see('智利车厘子')
    expect(await app.path()).toMatch(/goods\/list|product\/list/)
  }
})

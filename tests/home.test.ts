import { expect } from 'vitest'
import { journey } from './support/journey'

const decoration = 'v3/system/front/deco/index'

journey('opens coupons, rankings and the search from the home page', async ({ app, mall }) => {
  await app.open()
  expect(mall.requests.filter(({ path }) => path.endsWith(decoration))).toHaveLength(1)
  await app.see('今日特惠')
  await app.tap('数码新品')
  await app.see('星曜 X5 5G 手机')

  for (const [link, page] of [['领券中心', '/standard/coupon/couponCenter'], ['好物榜单', '/standard/rank/aggr'], ['输入关键字搜索', '/subcontracting/search/search']] as const) {
    await app.tap(link)
    await app.seePage(page)
    await app.back()
    await app.seePage('/pages/index/index')
  }
  await app.tap('每日签到')
  await app.see('请登录')
})

journey('shows a category on the home page until the user taps the home tab', async ({ app, mall }) => {
  await app.open()
  // The response to the first tap arrives last.
  mall.next('category/list', { late: 500, data: { categoryId1: '10000' } })
  await app.tap('手机数码')
  await app.tap('家用电器', { now: true })
  await app.see('电饭煲')
  await app.settle()
  await app.seeNot('老人手机')
  await app.seeNot('今日特惠')

  const scroller = app.page.locator('[data-page="pages/index/index"] .scroller')
  const scrolled = () => scroller.evaluate((element) => element.scrollTop)
  await scroller.evaluate((element) => void (element.scrollTop = 600))
  await app.tap('.tab-bar [aria-current]')
  await app.see('今日特惠')
  await expect.poll(scrolled).toBe(0)
  await expect.poll(() => scroller.locator('.recommend').count()).toBe(1)
})

journey('switches the home page to nearby stores', async ({ app, mall }) => {
  await app.open()
  await app.tap('#home_top .home')
  await app.see('附近热卖')
  await app.see('桂花街')
  await app.settle()
  expect(mall.requests.filter(({ path, data }) => path.endsWith(decoration) && data.type === 'o2o_home').at(-1)!.data).toHaveProperty('latitude')
})

journey('loads the home page again after lost and failed requests', async ({ app, mall }) => {
  mall.next('setting/getSettings', { drop: true, data: { names: 'o2o_is_enable,o2o_mobile_homepage_display,o2o_mobile_homepage_default_display,o2o_mobile_homepage_display_name' } })
  mall.next(decoration, { drop: true })
  mall.next(decoration, { state: 500, msg: '系统繁忙' })
  app.expectError(/ERR_EMPTY_RESPONSE|ERR_CONNECTION/)
  await app.open()
  await app.see('今日特惠')
  await app.tap('领券中心')
  await app.seePage('/standard/coupon/couponCenter')
})

journey('shows the opening picture once a day, and asks a guest to log in for its link', async ({ app, mall }) => {
  mall.settings.home_open_screen = '1'
  await app.open()
  await app.tap('[role=dialog] img')
  await app.see('请登录')
  await app.tap('确定')
  await app.seePage('/pages/public/login')
  expect(await app.storage('fromurl')).toEqual({ url: '/standard/coupon/couponCenter' })

  await app.open()
  await app.see('今日特惠')
  expect(await app.page.getByRole('dialog').count()).toBe(0)
})

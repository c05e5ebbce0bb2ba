import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'

const search = '/subcontracting/search/search'
const list = '/standard/product/list'

const scroller = (app: App) => app.page.locator('[data-page]:not([inert]) .scroller')
const texts = (app: App, selector: string) => scroller(app).locator(selector).allTextContents()
const prices = async (app: App) => (await texts(app, 'article .buy > p > :first-child')).map((text) => Number(text.replace('￥', '')))

/** Scrolls down the list until a text appears. */
const scrollTo = async (app: App, text: string) => {
  for (let pages = 0; pages < 40 && !await app.page.getByText(text).filter({ visible: true }).count(); pages++) {
    await scroller(app).evaluate((page) => page.scrollBy(0, page.clientHeight))
    await app.settle()
  }
  await app.see(text)
}

journey('searches by suggestion and by popular term, and keeps a search history', async ({ app, mall }) => {
  await app.open(search)
  // The response for the first word arrives after the second one was typed.
  mall.next('searchWords/list', { late: 700, data: { keyWord: '茶' } })
  await app.page.getByPlaceholder('请输入关键词').fill('茶')
  await app.page.getByPlaceholder('请输入关键词').fill('耳机')
  await app.see('个商品')
  await app.seeNot('茶具')
  await app.tap('耳机', { by: '个商品' })
  await app.seePage(list)
  await app.see('主动降噪')
  expect(await texts(app, 'article em')).toContain('耳机')

  // The search field of the list opens the search with the current word, its clear icon opens it without a word.
  await app.tap('耳机')
  await app.seePage(search)
  await app.see('个商品')
  await app.tap('搜索')
  await app.seePage(list)
  await app.tap('清空')
  await app.seePage(search)
  await app.tap('帐篷', { by: '热门搜索' })
  await app.seePage(list)
  await app.back()
  await app.tap('清空')
  await app.see('搜索历史')
  expect(await app.storage('his_keyword')).toBe('帐篷~耳机')
  await app.tap('清空搜索历史')
  await app.seeNot('搜索历史')
})

journey('sorts and filters the goods of a category, and switches to stores', async ({ app }) => {
  await app.open('/pages/category/category')
  await app.tap('美妆个护')
  await app.tap('护肤')
  await app.tap('面霜')
  await app.seePage(list)
  await app.tap('综合')
  await app.tap('价格排序从高到低')
  await app.settle()
  const falling = await prices(app)
  expect(falling.length).toBeGreaterThan(1)
  expect(falling).toEqual([...falling].sort((a, b) => b - a))

  // Without "确认", a price applies to the whole list, too, and not only to its next pages.
  await app.tap('筛选')
  await app.type('最低价', String(falling[0]))
  await app.back()
  await expect.poll(async () => [...new Set(await prices(app))]).toEqual([falling[0]])

  await app.tap('筛选')
  await app.type('最低价', '250')
  await app.type('最高价', '100.456')
  await app.tap('可岚')
  await app.see('100.46')
  await app.tap('确认')
  await app.settle()
  const within = await prices(app)
  expect(within.length).toBeGreaterThan(0)
  expect(within.every((price) => price >= 100.46 && price <= 250)).toBe(true)
  await app.tap('筛选')
  await app.tap('重置')
  await app.settle()
  expect(await prices(app)).toHaveLength(falling.length)

  await app.tap('店铺')
  await app.see('进店')
  await app.tap('小时达')
  await app.see('起送￥')
  await app.tap('综合')
  await app.tap('评分最高')
  // The menu stays open after a choice. The back key closes it.
  await app.see('评分最低')
  await app.back()
  await app.seeNot('评分最低')
  await app.tap('销量')
  await app.see('人付款')
})

journey('loads a long list to its end, and keeps the position after a visit to a product page', async ({ app, mall }) => {
  const [model] = mall.goods.filter(({ goodsId }) => goodsId === known.goods.withoutReviews.goodsId)
  for (let number = 1; number <= 95; number++) mall.goods.push({ ...model!, goodsId: 900_000 + number, goodsName: `长卷 第${number}号` })
  mall.next('goodsList', { state: 255 })
  await app.open(list, { keyword: '长卷' })
  await app.tap('加载失败，点击重试')
  await scrollTo(app, '第95号')
  await app.see('数据加载完毕~')
  // However long the list is, only a few of its rows are rendered.
  expect(await scroller(app).locator('article').count()).toBeLessThan(30)

  await app.tap('第95号')
  await app.seePage('/standard/product/detail')
  await app.back()
  await app.seePage(list)
  await app.see('第95号')
  await app.tap('宫格')
  await scroller(app).evaluate((page) => page.scrollTo(0, 0))
  await app.see('第1号')
})

journey('adds goods to the cart from the list', async ({ app, mall }) => {
  const { withoutReviews, withTwoSpecs } = known.goods
  const inCart = () => mall.cartLines.filter(({ memberId }) => memberId === 2).map(({ buyNum }) => buyNum)
  await app.open(list, { goodsIds: [withoutReviews, withTwoSpecs].map(({ goodsId }) => goodsId).join() })
  await app.tap('加入购物车')
  await app.see('请登录')

  await app.login('member 2')
  await app.reload()
  const button = app.page.getByLabel('加入购物车')
  app.expectError(/ERR_EMPTY_RESPONSE/)
  mall.next('cart/add', { drop: true })
  await button.dblclick()
  await app.see('加入购物车成功')
  await app.settle()
  expect(inCart()).toEqual([1])
  expect(await button.textContent()).toBe('1')

  await app.tap('选规格')
  await app.tap('M')
  await app.tap('加入购物车', { by: '购买数量' })
  await app.see('请选择尺码')
  await app.tap('XL')
  await app.tap('增加')
  await app.tap('加入购物车', { by: '购买数量' })
  await app.seeNot('购买数量')
  expect(inCart()).toEqual([2, 1])
  expect(await app.page.getByText('选规格').locator('..').textContent()).toBe('选规格2')
})

journey('returns the search word to the order list', async ({ app }) => {
  await app.login('member')
  await app.open('/subcontracting/order/list')
  await app.tap('订单号/商品名称/店铺名称')
  await app.seePage(search)
  await app.type('订单号/商品名称/店铺名称', '耳机')
  await app.tap('搜索')
  await app.seePage('/subcontracting/order/list')
  await app.see('耳机')
  expect(await app.storage('order_keyword')).toBe('耳机')
})

journey('opens the operator\'s store at each tap on the category tab', async ({ app }) => {
  await app.open()
  await app.tap('分类', { by: '购物车' })
  await app.seePage('/extra/o2o/store/index')
  await app.back()
  await app.seePage('/pages/category/category')
  await app.tap('分类')
  await app.seePage('/extra/o2o/store/index')
})

journey('updates the number on a goods card after changes to the cart on other pages', async ({ app }) => {
  await app.login('member')
  await app.open(list, { goodsIds: known.goods.withoutReviews.goodsId })
  const button = app.page.getByLabel('加入购物车').first()
  await button.click()
  await expect.poll(() => button.textContent()).toBe('1')
  await app.tap('人付款')
  await app.seePage('/standard/product/detail')
  await app.tap('加入购物车')
  await app.tap('加入购物车', { by: '购买数量' })
  await app.see('加入购物车成功')
  await app.back()
  await expect.poll(() => button.textContent()).toBe('2')

  await app.tap('购物车')
  await app.tap('结算')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  await app.back()
  await app.back()
  await expect.poll(() => button.textContent()).toBe('')
})

import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'

journey('shares goods with a friend, and saves their poster', async ({ app, mall }) => {
  await app.open('/standard/product/detail', known.goods.plain)
  await app.tap('分享')
  await app.tap('微信好友')
  await app.seeNot('生成海报')
  const [share] = await app.page.evaluate(() => (globalThis as unknown as { demoPhone: { shares: { href: string, scene: string }[] } }).demoPhone.shares)
  expect(share).toMatchObject({ scene: 'WXSceneSession', title: '青屿 白瓷盖碗' })

  mall.next('common/sharePoster', { state: 255 })
  await app.tap('分享')
  await app.tap('生成海报')
  await app.see('海报生成失败，请稍后重试')
  await app.tap('生成海报')
  const saved = app.page.waitForEvent('download')
  await app.tap('保存海报')
  expect((await saved).suggestedFilename()).toMatch(/^lumenda/)
  await app.see('保存成功')
  await app.back()
  await app.seeNot('保存海报')
  expect(await app.path()).toBe('/standard/product/detail')
})

journey('shows the chosen colour of points goods on the poster, whose code opens this colour', async ({ app, mall }) => {
  const goods = mall.goods.find(({ goodsId }) => goodsId === 2002)!
  const { image } = goods.specs[0]!.values.find(({ specValue }) => specValue === '黑色')!
  await app.open('/standard/point/product/detail', known.points.withSpecs)
  await app.tap('已选')
  await app.tap('黑色')
  await app.see('已选规格：黑色 M')
  await app.back()
  await app.tap('分享')
  const drawn = app.page.waitForRequest((request) => request.resourceType() === 'xhr' && request.url().includes('/images/'))
  await app.tap('生成海报')
  expect(decodeURI((await drawn).url())).toContain(image)
})

journey('draws the poster of points goods on the phone', async ({ app }) => {
  await app.open('/standard/point/product/detail', known.points.pointsOnly)
  await app.tap('分享')
  await app.tap('生成海报')
  // The poster is drawn while the dialog opens.
  await app.page.locator('.poster img').waitFor()
  const saved = app.page.waitForEvent('download')
  await app.tap('保存海报')
  await saved
  await app.hear('保存成功')
})

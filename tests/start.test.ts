import { expect } from 'vitest'
import { journey } from './support/journey'

journey('switches tabs, and keeps the open tab after a reload', async ({ app }) => {
  await app.open()
  for (const [tab, path] of [['购物车', '/pages/cart/cart'], ['我的', '/pages/user/user']] as const) {
    await app.tap(tab)
    await app.seePage(path)
  }
  await app.reload()
  expect(await app.path()).toBe('/pages/user/user')
})

journey('goes back two pages if the browser reports two steps as one', async ({ app }) => {
  await app.login('member')
  await app.open('/pages/user/user')
  await app.tap('设置')
  await app.tap('隐私管理')
  await app.page.evaluate(() => {
    history.go = () => setTimeout(() => History.prototype.go.call(history, -2), 600)
  })
  await app.tap('返回')
  await app.seePage('/pages/user/user')
})

journey('follows a link only to pages that users can share', async ({ app }) => {
  const follow = (data: string) => app.phone((phone, text) => phone.launch(text!), JSON.stringify({ type: 'share', data }))
  await app.open()
  await follow('pages/balance/add?type=ALIPAY&card=stranger')
  await follow('pages/public/codeLogin?u=X1')
  // Links are followed half a second later.
  await app.page.waitForTimeout(700)
  expect([await app.path(), await app.storage('fromurl')]).toEqual(['/pages/index/index', undefined])
  await follow('extra/o2o/store/index?storeId=790002')
  await app.seePage('/extra/o2o/store/index')
  expect(await app.storage('storeId')).toBe('790002')
})

journey('keeps the focused field visible above the keyboard of a small phone', async ({ app }) => {
  const size = (height: number) => app.page.setViewportSize({ width: 360, height })
  /** Whether the focused field can be seen and tapped above the keyboard. */
  const seesField = () => app.page.evaluate(() => {
    const { left, top, bottom } = document.activeElement!.getBoundingClientRect()
    return [top + 2, bottom - 2].every((y) => document.elementFromPoint(left + 20, y) === document.activeElement)
  })
  await app.login('member')
  for (const [path, opener, field] of [
    ['/extra/graphic/graphicDetail?video_id=2', '评论', '赶快发表你的评论吧~'],
    ['/pages/user/minePrize', '去兑奖', '请输入收货人姓名'],
    ['/pages/user/minePrize', '去兑奖', '请输入详细地址,建议5～40字'],
  ] as const) {
    await size(640)
    await app.open(path)
    await app.tap(opener)
    await app.tap(field)
    await size(330)
    await expect.poll(seesField).toBe(true)
  }
})

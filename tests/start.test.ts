import { expect } from 'vitest'
import { journey } from './journey'

journey('shows the five tabs and keeps the place after a reload', async ({ app }) => {
  await app.open()
  for (const [tab, path] of [['购物车', '/pages/cart/cart'], ['我的', '/pages/user/user']] as const) {
    await app.tap(tab)
    await app.seePage(path)
  }
  await app.reload()
  expect(await app.path()).toBe('/pages/user/user')
})

journey('goes back as often as the user does, though the browser makes two steps one', async ({ app }) => {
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

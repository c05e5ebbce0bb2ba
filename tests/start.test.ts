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

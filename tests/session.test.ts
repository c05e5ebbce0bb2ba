import { expect } from 'vitest'
import { journey } from './journey'
import { callsTo } from './records'
import { signIn } from './signIn'

journey('a guest is taken to the login and back to the page that needs it', async ({ app, mall }) => {
  await app.open('/pages/index/index')
  await app.open('/subcontracting/order/list', { state: 2 })
  await signIn(app, mall, 1)
  await app.seePage('/subcontracting/order/list')
  expect(app.page.url()).toContain('state=2')
  await app.reload()
  expect(await app.path()).toBe('/subcontracting/order/list')
  expect(callsTo(mall, 'oauth/token')).toHaveLength(1)
})

journey('the back button, a reload and a shared address find their page', async ({ app }) => {
  await app.login('member')
  await app.open('/pages/user/user')
  await app.tap('首页')
  await app.open('/pages/address/list')
  await app.reload()
  await app.back()
  await app.seePage('/pages/index/index')
  await app.open('/standard/nowhere')
  expect(await app.path()).toBe('/pages/index/index')
})

journey('a seller lands in the store', async ({ app }) => {
  await app.login('seller')
  await app.open()
  await app.seePage('/vendor/index/storeIndex')
  await app.open('/standard/product/detail')
  await app.seePage('/vendor/index/storeIndex')
})

journey('the mall changes its colours and its tab bar', async ({ app, mall }) => {
  const colour = () => app.page.evaluate(() => getComputedStyle(document.querySelector('[aria-current=page]')!).color)
  await app.open()
  const before = await colour()
  mall.settings.mobile_mall_style = JSON.stringify({ mainColor: '#0000ff', mainLinearColor: 'blue' })
  mall.settings.bottom_bar_change_color = JSON.stringify({ data: [{ title: '逛逛' }] })
  await app.reload()
  await app.see('逛逛')
  expect(await colour()).not.toBe(before)
  expect(await colour()).toBe('rgb(0, 0, 255)')
})

journey('an old token is renewed once for all calls; a dead session ends at the login', async ({ app, mall, demo }) => {
  await app.login('member')
  await demo.act('endAccess', { memberId: '1' })
  await app.open('/pages/address/list')
  await app.see('新建收货地址')
  expect(callsTo(mall, 'oauth/token')).toHaveLength(1)
  await demo.act('endSession', { memberId: '1' })
  await app.open('/pages/address/list', { source: 1 })
  await app.seePage('/pages/public/login')
  expect(await app.storage('userInfo')).toBeUndefined()
  expect(await app.storage('fromurl')).toEqual({ url: '/pages/address/list', query: { source: '1' } })
})

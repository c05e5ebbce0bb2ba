import { expect } from 'vitest'
import type { demoPhone as DemoPhone } from '../demo/phone'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'

const offlinePage = '/standard/netNetwork/netNetwork'

/** Simulates a tap on a notification (`push`), or a link that opens the app (`launch`). */
const phone = <Way extends 'push' | 'launch'>(app: App, way: Way, message: Parameters<typeof DemoPhone[Way]>[0]) =>
  app.page.evaluate(([name, value]) => {
    const { demoPhone } = globalThis as unknown as { demoPhone: Record<string, (value: unknown) => void> }
    demoPhone[name as string]!(value)
  }, [way, message])

const product = (name: 'plain' | 'withVideo') => ({ payload: { type: 'appointment_news', ...known.goods[name] } })

journey('shows the offline page until the network is back', async ({ app }) => {
  app.expectError(/ERR_INTERNET_DISCONNECTED|dynamically imported module/)
  await app.open()
  await app.tap('购物车')
  await app.tap('首页')
  await app.offline()
  await app.tap('购物车', { now: true })
  await app.see('请检查您的网络')
  await app.back()
  await app.tap('刷新')
  await app.see('请连接网络')
  expect(await app.path()).toBe(offlinePage)

  await app.offline(false)
  await app.tap('刷新')
  await app.seePage('/pages/cart/cart')

  await phone(app, 'push', product('plain'))
  await app.seePage('/standard/product/detail')
  await app.offline()
  await phone(app, 'push', product('withVideo'))
  await app.seePage(offlinePage)
  await app.offline(false)
  await app.tap('刷新')
  await app.seePage('/standard/product/detail')
  expect(app.page.url()).toContain(`productId=${known.goods.plain.productId}`)
  await app.back()
  await app.seePage('/pages/cart/cart')
})

journey('a notification, a shared page and a link to a store open their pages', async ({ app }) => {
  await app.open()
  await phone(app, 'push', { payload: JSON.stringify({ type: 'coupon_news' }) })
  // The page of a member's coupons requires a login.
  await app.seePage('/pages/public/login')

  await phone(app, 'launch', JSON.stringify({ type: 'share', data: `standard/product/detail?${new URLSearchParams(Object.entries(known.goods.plain).map(([name, value]) => [name, String(value)]))}` }))
  await app.seePage('/standard/product/detail')

  await phone(app, 'launch', 'qorvu://store?storeId=2001&shopType=2')
  await app.seePage('/extra/o2o/store/index')
  expect(await app.storage('storeId')).toBe('2001')

  await phone(app, 'launch', 'qorvu://store?storeId=1001')
  await app.seePage('/standard/store/shopHomePage')
  expect(new URL(app.page.url()).searchParams.get('vid')).toBe('1001')
})

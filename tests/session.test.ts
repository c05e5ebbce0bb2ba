import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo, picture } from './support/records'
import { signIn } from './support/signIn'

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

journey('forgets the requested page when a guest leaves the login', async ({ app, mall }) => {
  await app.open('/pages/user/user')
  await app.open('/subcontracting/order/list', { state: 2 })
  await app.seePage('/pages/public/login')
  await app.back()
  await app.tap('我的')
  await app.tap('登录')
  await signIn(app, mall, 1)
  await app.seePage('/pages/user/user')
})

journey('restores the pages after a reload, and opens the home page for an unknown URL', async ({ app }) => {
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

journey('opens the workbench for a seller, also in place of the buyers\' pages', async ({ app }) => {
  await app.login('seller')
  await app.open()
  await app.seePage('/vendor/index/storeIndex')
  await app.open('/standard/product/detail')
  await app.seePage('/vendor/index/storeIndex')
})

journey('applies the colours and the tab names of the server\'s settings', async ({ app, mall }) => {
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

journey('renews an expired token once for all requests, and opens the login after the session has ended', async ({ app, mall, demo }) => {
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

const offlinePage = '/standard/netNetwork/netNetwork'
const backInNet = async (app: App) => {
  await app.seePage(offlinePage)
  await app.offline(false)
  await app.tap('刷新')
}

journey('keeps a filled-in form while the network is down, and reloads a form without input', async ({ app, mall }) => {
  app.expectError(/ERR_INTERNET_DISCONNECTED|dynamically imported module/)
  await app.login('member')
  await app.open('/pages/address/list')
  await app.tap('编辑')
  await app.type('请输入收货人姓名', '李雷')
  await app.offline()
  await app.tap('提交')
  await backInNet(app)
  await app.tap('提交')
  await app.seePage('/pages/address/list')
  expect(mall.addresses.map(({ memberName }) => memberName)).toContain('李雷')

  mall.addresses.find(({ memberName }) => memberName === '李雷')!.memberName = '韩梅梅'
  await app.offline()
  await app.tap('编辑', { by: '李雷' })
  await backInNet(app)
  await app.see('韩梅梅')
})

journey('keeps a form below the offline page if the user returns to it without network', async ({ app }) => {
  app.expectError(/ERR_INTERNET_DISCONNECTED|dynamically imported module/)
  await app.login('seller')
  await app.open('/vendor/goods/list')
  await app.tap('编辑', { by: '星曜 磁吸保护壳' })
  await app.type('请输入商品名称', '会发光的保护壳')
  await app.tap('检索属性')
  await app.turnAway()
  await app.offline()
  await app.tap('确定')
  await backInNet(app)
  await app.seePage('/vendor/goods/add')
  await app.see('会发光的保护壳')
})

journey('keeps the choices and pictures in a refund form during a new login', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/subcontracting/order/detail', { orderSn: known.orders.toShip })
  for (const text of ['申请退款', '仅退款(无需退货)', '货物状态', '未收到货', '确定', '退款原因', '缺货', '确定']) await app.tap(text)
  await app.pick(['添加图片', '从相册选择'], picture)
  await app.see('1/5')
  await app.endSession(1)
  await app.tap('提交')
  await app.tap('确定')
  await app.seePage('/pages/public/login')
  await app.back()
  await app.tap('取消', { by: '退出后编辑过的信息将不会保存' })
  await app.tap('《隐私协议》')
  await app.back()
  await signIn(app, mall, 1)
  await app.seePage('/standard/refund/applyRefund')
  await app.see('缺货')
  await app.see('1/5')
})

journey('keeps a seller\'s unpublished changes during a new login', async ({ app, mall }) => {
  await app.login('seller')
  await app.open('/vendor/goods/list')
  await app.tap('编辑', { by: '星曜 磁吸保护壳' })
  await app.type('请输入商品名称', '会发光的保护壳')
  await app.endSession(11)
  await app.tap('发布')
  await signIn(app, mall, 11)
  await app.tap('切换到店铺管理端')
  await app.seePage('/vendor/goods/add')
  await app.tap('发布')
  await app.see('发布成功')
  expect(mall.goods.map(({ goodsName }) => goodsName)).toContain('会发光的保护壳')
})

journey('lets a seller leave the role page if the mall has closed the store since the last login', async ({ app, mall }) => {
  await app.login('seller')
  await app.open('/vendor/goods/list')
  await app.endSession(11)
  await app.tap('编辑', { by: '星曜 磁吸保护壳' })
  mall.next('oauth/changeRole', { state: 255, msg: '店铺已关闭' })
  await signIn(app, mall, 11)
  await app.see('店铺已关闭')
  await app.tap('返回')
  await app.seePage('/pages/user/user')
})

journey('leads a member without a store back to the buyers\' pages after a seller\'s login has ended', async ({ app, mall }) => {
  await app.login('seller')
  await app.open('/vendor/goods/list')
  await app.endSession(11)
  await app.tap('编辑', { by: '星曜 磁吸保护壳' })
  await signIn(app, mall, 1)
  await app.seePage('/vendor/switch/index')
  await app.tap('返回')
  await app.seePage('/pages/user/user')
})

journey('keeps a description that a seller is writing during a new login', async ({ app, mall }) => {
  await app.login('seller')
  await app.open('/vendor/goods/list')
  await app.tap('编辑', { by: '星曜 磁吸保护壳' })
  await app.tap('商品详情')
  await app.tap('四角防摔')
  await app.page.keyboard.insertText('夜里也会发光，')
  await app.tap('图片')
  // Ends the session only now: any earlier request would open the login page before the picture is chosen.
  await app.endSession(11)
  // After an hour, the next request renews the token first.
  await app.page.clock.setSystemTime(Date.now() + 3_600_000)
  await app.pick(['从相册选择'], picture)
  mall.next('oauth/changeRole', { drop: true })
  app.expectError(/changeRole/)
  await signIn(app, mall, 11)
  await app.hear('网络异常，请稍后重试')
  await app.tap('返回')
  await app.see('夜里也会发光')
  await app.tap('确认')
  await app.tap('发布')
  await app.see('发布成功')
  expect(mall.goods.find(({ goodsName }) => goodsName === '星曜 磁吸保护壳')!.details).toMatch(/夜里也会发光.*商品图片仅供参考/)
})

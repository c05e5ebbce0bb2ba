import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { SessionUser } from '../src/store/session'
import { journey } from './support/journey'
import { callsTo } from './support/records'

const workbench = '/vendor/index/storeIndex'
const points = '/vendor/index/index'
const { pickupOrders } = known

/** Users for whom the app's chat sockets are connected. */
const listeners = (rooms: Map<string, unknown>) => [...rooms.keys()].filter((room) => /^(member|vendor):/.test(room))

journey('switches between member and seller, together with the chat connection', async ({ app, mall }) => {
  const rooms = () => listeners(mall.io.of('/chat/').adapter.rooms)
  await app.login('member 11')
  await app.open('/pages/user/user')
  await expect.poll(rooms).toEqual(['member:11'])
  await app.tap('切换身份')
  await app.seePage('/vendor/switch/index')
  await app.tap('切换到店铺管理端')
  await app.seePage(workbench)
  await expect.poll(rooms).toEqual(['vendor:111'])
  const seller = await app.storage<SessionUser>('userInfo')
  expect(seller).toMatchObject({ role: 'vendor', storeId: 1002 })

  // The buyers' pages are closed to a seller.
  await app.open('/pages/cart/cart')
  await app.seePage(workbench)

  await app.tap('更多')
  await app.tap('切换')
  await app.tap('切换到商城会员')
  await app.seePage('/pages/user/user')
  await expect.poll(rooms).toEqual(['member:11'])
  const member = await app.storage<SessionUser>('userInfo')
  expect(member).toMatchObject({ role: 'member', vendor_access_token: seller!.vendor_access_token })
  expect(member).not.toHaveProperty('storeId')
})

journey('a seller who opens the notification of an own purchase stays logged in', async ({ app }) => {
  await app.login('seller')
  await app.open(workbench)
  // The workbench reads its figures again when the app comes to the front, while the notification opens its page.
  await app.phone((phone) => {
    for (const hidden of [true, false]) {
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }
    phone.push({ payload: { type: 'order_deliver_success' } })
  })
  await app.seePage('/subcontracting/order/list')
  await app.back()
  await app.seePage(workbench)
})

journey('shows waiting orders and messages on the workbench, and refuses staff without permission', async ({ app, mall }) => {
  // Keeps a single message: with several, the workbench would show them in turn.
  mall.storeNotices.splice(1)
  await app.login('seller')
  await app.open(workbench)
  await app.tap('您有一笔新订单')
  await app.seePage('/vendor/order/orderDetail')
  await expect.poll(() => mall.storeNotices[0]!.isRead).toBe(true)
  await app.back()
  await app.seePage(workbench)
  await app.seeNot('您有一笔新订单')

  // A colleague ships an order while the app is in the background.
  const waits = async () => Number(/\d+/.exec((await app.page.getByRole('button', { name: '待发货' }).textContent())!))
  const before = await waits()
  mall.orders.find(({ storeId, state }) => storeId === 1002 && state === 20)!.state = 30
  await app.turnAway()
  await expect.poll(waits).toBe(before - 1)
  await app.tap('售后退货单')
  await app.see('同意并发送地址')
  await app.back()
  await app.tap('待确定结算单')
  await app.seePage('/vendor/bill/list')

  const ranks = () => callsTo(mall, 'present/analysis/presentData').length
  const ranksBefore = ranks()
  await app.login('seller 14')
  await app.open(workbench)
  await app.tap('待发货')
  await app.hear('您暂无查看订单功能权限')
  expect(await app.path()).toBe(workbench)
  expect(ranks()).toBe(ranksBefore)
})

journey('a seller finds a bill by its number, and confirms it', async ({ app, mall }) => {
  const [bill] = mall.bills.filter(({ storeId }) => storeId === 1002)
  await app.login('seller')
  await app.open('/vendor/bill/list')
  await app.type('请输入结算单号', bill!.billSn)
  await app.page.keyboard.press('Enter')
  const other = mall.bills.find(({ state, storeId }) => state === 3 && storeId === 1002)!.billSn
  await app.seeNot(other)
  await app.tap('清空')
  await app.see(other)
  await app.type('请输入结算单号', bill!.billSn)
  await app.tap('.search svg')
  await app.seeNot(other)
  mall.next('setting/getSettingList', { state: 255, msg: '系统繁忙' })
  await app.tap(bill!.billSn)
  await app.see('退还佣金')
  await app.tap('确认结算单')
  app.expectError(/bill\/confirm/)
  mall.next('bill/confirm', { drop: true })
  await app.tap('确认')
  await app.see('等待平台审核')
  expect(bill).toMatchObject({ state: 2 })

  // The message only contains the number of the bill.
  await app.open('/vendor/notice/notice', { tplType: 'bill_news' })
  await app.tap(`结算单 ${bill!.billSn}`)
  await app.seePage('/vendor/bill/detail')
  await app.see('等待平台审核')
})

journey('a seller returns to the same place in a long list of messages', async ({ app, mall }) => {
  const messages = mall.storeNotices.filter(({ storeId }) => storeId === 1002)
  const { msgContent } = messages[15]!
  await app.login('seller')
  await app.open('/vendor/notice/notice')
  await app.page.locator('article').last().scrollIntoViewIfNeeded()
  await app.tap(msgContent)
  await app.seePage('/vendor/order/orderDetail')
  await app.back()
  await app.seePage('/vendor/notice/notice')
  await app.see(msgContent)
  await expect.poll(() => messages.slice(0, 20).every(({ isRead }) => isRead)).toBe(true)
})

journey('a pickup point prepares an order, and hands it out after scanning its code', async ({ app, mall, demo }) => {
  const order = mall.orders.find(({ orderSn }) => orderSn === pickupOrders.toStockUp)!
  await app.login('seller 17')
  await app.open(points)
  await app.tap('备货')
  await app.seePage('/vendor/order/list')
  await app.see('待备货(25)')
  // The buyer asks for a refund while the list is open, and withdraws the request.
  order.lines[0]!.afs = { afsSn: '1', button: 301, label: '退款中', stateText: '待商家审核' }
  // On a slow network, no other order can be opened before the question shows.
  mall.next('pickup/orderInfo/detail', { late: 1000 })
  await app.tap('备货完成', { now: true })
  await app.page.mouse.click(180, 430)
  await app.see('售后：待商家审核')
  expect(await app.path()).toBe('/vendor/order/list')
  await app.see('订单备注：请帮忙装个纸袋')
  // When the rows of the list move, a tap may hit another order than the staff want.
  await app.see('云梧 Air 14 轻薄本 16+512GB x1')
  await app.tap('取消')
  order.lines[0]!.afs = undefined
  await app.reload()
  await app.tap('备货完成')
  await app.seeNot('售后：')
  await app.tap('确定')
  await app.see('待备货(24)')
  expect(order.state).toBe(30)

  // A colleague hands out the order while it is open on this phone.
  await app.open('/vendor/order/list', { tab: 2 })
  await app.see('待核销(7)')
  await app.tap('星曜 65W 氮化镓充电器')
  await app.seePage('/vendor/order/detail')
  const opened = new URL(app.page.url()).searchParams.get('orderSn')
  await demo.act('verify', { pickupCode: mall.orders.find(({ orderSn }) => orderSn === opened)!.pickupCode! })
  await app.back()
  await app.see('待核销(6)')

  await app.tap('工作台')
  await app.phone((phone, code) => void (phone.nextScan = code), order.pickupCode!)
  await app.tap('扫码核销')
  await app.see(order.orderSn)
  await app.tap('核销')
  await app.tap('确定')
  await app.see('核销时间')
  expect(order.state).toBe(40)

  await app.back()
  await app.tap('手动核销')
  await app.type('请输入核销码', '1')
  await app.tap('搜索订单')
  await app.tap('我知道了')
  expect(await app.path()).toBe('/vendor/writeOff/manual')
  await app.type('请输入核销码', mall.orders.find(({ pointId, state }) => pointId === 1 && state === 30)!.pickupCode!)
  await app.tap('搜索订单')
  await app.seePage('/vendor/order/detail')
  await app.tap('核销')
  await app.tap('确定')
  await app.see('核销时间')
  await app.back()
  await app.seePage('/vendor/writeOff/manual')
  // The field is empty for the next buyer's code.
  await expect.poll(() => app.page.getByPlaceholder('请输入核销码').inputValue()).toBe('')
})

journey('verifies a service order piece by piece', async ({ app, mall }) => {
  const order = mall.orders.find(({ orderSn }) => orderSn === pickupOrders.services)!
  const left = () => order.lines.map(({ num, shipped }) => num - shipped)
  await app.login('seller 12')
  await app.open('/vendor/order/detail', { orderSn: order.orderSn })
  expect(left()).toEqual([2, 2])
  // The chosen quantities stay, although the order is loaded again at the same time.
  const numbers = () => app.page.getByLabel('数量').evaluateAll((fields) => fields.map((field) => (field as HTMLInputElement).value))
  mall.next('pickup/orderInfo/detail', { late: 1500 })
  await app.turnAway()
  await app.tap('增加', { by: '采摘园门票', now: true })
  await app.settle()
  expect(await numbers()).toEqual(['2', '1'])
  // A colleague verifies one piece.
  order.lines[0]!.shipped += 1
  await app.tap('核销')
  await app.tap('确定')
  await app.hear('该订单已有新的核销，请核对后再核销')
  await expect.poll(numbers).toEqual(['1', '1'])
  // The buyer asks for a refund.
  order.lines[1]!.afs = { afsSn: '1', button: 301, label: '退款中', stateText: '待商家审核' }
  await app.tap('核销')
  await app.tap('确定')
  await app.hear('订单状态已变化，请返回核对')
  await app.see('待商家审核')
  // Goods with a refund aren't redeemed together with the others.
  await expect.poll(numbers).toEqual(['1', '0'])
  // The request succeeds, but its response is lost. The page can't be left until the app has loaded the remaining quantities.
  app.expectError(/orderInfo\/check/)
  mall.next('orderInfo/check', { drop: true, late: 600 })
  await app.tap('核销')
  await app.tap('确定')
  await expect.poll(left).toEqual([0, 2])
  await app.back({ now: true })
  await app.hear('核销成功')
  // Goods that are used up are no longer counted.
  await app.see('剩余0件待核销')
  await app.tap('核销')
  await app.hear('请输入本次核销数量')
  await app.type('数量', '12')
  await app.tap('核销')
  await app.see('本次核销数量：2')
  await app.tap('确定')
  await app.see('已核销')
  await expect.poll(left).toEqual([0, 0])
  expect(callsTo(mall, 'pickup/orderInfo/check').map(({ data }) => data.verifyNum)).toEqual(['1', '2'])
  await app.open('/vendor/order/orderDetail', { orderSn: order.orderSn })
  await expect.poll(() => app.page.getByText('核销明细').count()).toBe(3)
})

journey('offers another pickup point or the mall when a pickup point is closed', async ({ app, demo }) => {
  await app.login('seller 17')
  await app.open(points)
  await demo.act('closePoint', { pointId: '1' })
  await app.tap('订单')
  await app.see('当前自提点已停用')
  await app.tap('确认')
  await app.tap('切换到其他自提点')
  await app.tap('文三路便利自提柜')
  await app.seePage(points)
  await app.see('文三路便利自提柜')
  expect((await app.storage<SessionUser>('userInfo'))!.pointId).toBe('2')

  await app.tap('切换身份')
  await app.tap('切换到商城会员')
  await app.seePage('/pages/user/user')

  // The account has no other pickup point and no buyer's role, so the app opens the login.
  await demo.act('closePoint', { pointId: '2' })
  await app.login('seller 20')
  await app.open(points)
  await app.tap('我知道了')
  await app.seePage('/pages/public/login')
})

journey('a seller chooses the store\'s notifications and the chat sound', async ({ app, mall }) => {
  await app.login('seller')
  await app.open('/vendor/notice/receivingSet')
  await app.tap('库存预警')
  await expect.poll(() => mall.refusedStoreNotices[1002]).toEqual(['seller_goods_stock'])
  await app.tap('客服新消息声音提醒')
  await expect.poll(() => app.storage('shopSetting')).toEqual({ voiceSwitch: false })
  expect([...mall.silentVendors]).toEqual([111])

  // A setting that can't be loaded counts as off.
  mall.next('sound/setting/isOpen', { state: 255, msg: '系统繁忙' })
  await app.reload()
  await app.tap('客服新消息声音提醒')
  await expect.poll(() => app.storage('shopSetting')).toEqual({ voiceSwitch: true })
})

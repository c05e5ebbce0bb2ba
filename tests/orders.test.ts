import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { payElsewhere } from './support/payElsewhere'
import { callsTo, orderOf } from './support/records'
import { submitAddress } from './support/submitAddress'

const detail = '/subcontracting/order/detail'
const list = '/subcontracting/order/list'

journey('cancels an order in the list with a reason, and updates all tabs', async ({ app, mall }) => {
  const order = orderOf(mall, 'toPay')
  await app.login('member')
  await app.open(list, { state: 1 })
  await app.tap('待付款')
  await app.see('青屿 白瓷盖碗')
  await app.tap('取消订单', { by: '青屿 白瓷盖碗' })
  await app.tap('商品降价了')
  await app.tap('确定取消')
  await app.see('确定取消该订单?')
  await app.tap('确定')
  await app.seeNot('青屿 白瓷盖碗')
  expect(order).toMatchObject({ state: 0, refuseReason: '商品降价了' })
  await app.tap('全部')
  await app.see('已取消')
})

journey('names all goods of an order before it is cancelled or received', async ({ app, mall }) => {
  const shipped = Object.assign(orderOf(mall, 'completedThreeLines'), { state: 30 })
  mall.orders = mall.orders.filter(({ parentSn }) => parentSn === known.orders.toPayTwoStores)
  await app.login('member')
  await app.open(list, { state: 1 })
  await app.tap('取消订单')
  await app.tap('确定取消')
  await app.see('星曜 口袋云台相机 x1、若川 新疆长绒棉T恤 白色 M x2')
  await app.tap('确定')
  await app.hear('取消成功')
  expect(mall.orders.map(({ state }) => state)).toEqual([0, 0])

  mall.orders = [shipped]
  await app.open(list, { state: 3 })
  await app.tap('确认收货')
  await app.see('青屿 白瓷盖碗 x1、棉麻收纳筐 三只装 x3、星曜 口袋云台相机 x1')
})

journey('shows an order from a nearby store where a badge or a search leads to it alone', async ({ app, mall }) => {
  const order = orderOf(mall, 'nearbySelfDelivered')
  mall.orders = mall.orders.filter(({ orderSn, memberId, state }) => orderSn === order.orderSn || memberId !== 1 || state !== order.state)
  await app.login('member')
  await app.open('/pages/user/user')
  await app.tap('待收货')
  await app.see(order.lines[0]!.goodsName)
  // The list of the ordinary stores has other orders, but not this one.
  await app.open(list, { shopType: 1 })
  await app.tap('订单号/商品名称/店铺名称')
  await app.type('订单号/商品名称/店铺名称', order.orderSn)
  await app.tap('搜索')
  await app.see(order.lines[0]!.goodsName)
  // After another search, the buyer looks into the list of the ordinary stores, and stays there.
  await app.tap(order.orderSn)
  await app.tap('搜索')
  await app.seePage(list)
  await app.tap('购物')
  await app.see('这里空空如也')
  await app.settle()
  await app.see('这里空空如也')
})

journey('an order that was paid on another phone isn\'t cancelled, and shows as paid', async ({ app, mall, demo }) => {
  const { orderSn, paySn } = orderOf(mall, 'toPay')
  await app.login('member')
  await app.open(detail, { orderSn })
  await app.tap('取消订单')
  await app.tap('确定取消')
  demo.act('paid', { paySn })
  await app.tap('确定')
  await app.hear('订单状态已变化，无法取消')
  await app.see('待发货')
  await app.seeNot('确定取消')
  await app.tap('修改地址')
})

journey('leads from the payment of an order that is already paid to the orders of the nearby stores', async ({ app, mall, demo }) => {
  const { orderSn, paySn } = orderOf(mall, 'nearbyToPay')
  await app.login('member')
  await app.open(detail, { orderSn })
  await app.see('去付款')
  demo.act('paid', { paySn })
  await app.tap('去付款')
  await app.seePage(list)
  await app.see('待商家接单')
})

journey('changes the address and pays on the order\'s page, and updates the list', async ({ app, mall }) => {
  const order = orderOf(mall, 'toPay')
  await app.login('member')
  await app.open(list, { state: 1 })
  await app.tap('青屿 白瓷盖碗')
  await app.seePage(detail)
  await app.tap('修改地址')
  await app.tap('林爸爸')
  await app.tap('确定')
  await app.seePage(detail)
  await app.see('林爸爸')
  await app.tap('去付款')
  await payElsewhere(app, 'pay')
  await app.seePage(detail)
  await app.see('待发货')
  expect(order.state).toBe(20)
  await app.back()
  await app.seePage(list)
  await app.seeNot('青屿 白瓷盖碗')

  // The next order begins with the buyer's own address again.
  await app.open('/standard/product/detail', known.goods.withoutBrand)
  await app.see('武林广场')
})

journey('confirms the receipt of a shipped order, and shows it as completed', async ({ app, mall, demo }) => {
  const order = orderOf(mall, 'toShip')
  const goods = order.lines[0]!.goodsName
  await app.login('member')
  await app.open(list, { state: 2 })
  await app.tap(goods)
  await app.see('待发货')
  demo.act('ship', { orderSn: order.orderSn })
  await app.back()
  await app.tap('待收货')
  await app.tap('确认收货', { by: goods })
  await app.page.getByRole('alertdialog').getByText(goods).waitFor()
  await app.tap('确定')
  await app.see('收货成功！')
  expect(order.state).toBe(40)
  await app.tap('待评价')
  await app.tap(goods)
  await app.seePage(detail)
  await app.see('已完成')
})

journey('urges only those buyers to pay who can pay already', async ({ app }) => {
  await app.login('member')
  await app.open(list, { keyword: known.orders.presaleWaiting })
  await app.see('待付尾款')
  await app.seeNot('订单即将关闭，请及时付款')
})

journey('deletes an order, and returns to the list without it', async ({ app, mall }) => {
  const order = orderOf(mall, 'cancelled')
  await app.login('member')
  await app.open('/subcontracting/order/list')
  await app.tap('.search')
  await app.type('订单号/商品名称/店铺名称', order.orderSn)
  await app.page.keyboard.press('Enter')
  await app.seePage(list)
  await app.tap('已取消')
  await app.tap('删除订单')
  await app.tap('确定')
  await app.seePage(list)
  await app.see('这里空空如也')
  await app.hear('删除成功')
  expect(order.isDeleted).toBe(true)
})

journey('keeps the list\'s position and orders after a visit to an order', async ({ app, mall }) => {
  await app.login('member')
  await app.open(list)
  const scroll = (top?: number) => app.page.locator('.tab').first().evaluate((tab, to) => {
    if (to !== undefined) tab.scrollTop = to
    return Math.round(tab.scrollTop)
  }, top)
  for (let page = 0; page < 2; page++) {
    await scroll(1e6)
    await app.settle()
  }
  const left = await scroll(await scroll() - 1500)
  // Leaves out the countdowns, which may change during the visit.
  const numbers = async () => (await app.page.locator('.tab').first().locator('article.card').allTextContents()).map((text) => text.replace(/\d+(小时|分钟|秒)/g, ''))
  const before = await numbers()
  expect(before).toHaveLength(30)
  const asked = () => callsTo(mall, 'orderInfo/list').length
  const calls = asked()
  await app.page.touchscreen.tap(180, 500)
  await app.seePage(detail)
  await app.back()
  await app.seePage(list)
  await app.settle()
  expect([await scroll(), asked() - calls, await numbers()]).toEqual([left, before.length / 10, before])
})

journey('loads more orders at the end of a list that is still reloading', async ({ app, mall }) => {
  await app.login('member')
  await app.open(list)
  const tab = app.page.locator('.tab').first()
  const toEnd = () => tab.evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
  await toEnd()
  await app.settle()
  await app.page.touchscreen.tap(180, 500)
  await app.seePage(detail)

  mall.next('orderInfo/list', { late: 1000 })
  await app.back()
  await tab.waitFor()
  await toEnd()
  await expect.poll(() => tab.locator('article.card').count()).toBeGreaterThan(20)
})

journey('shows an unpaid order as cancelled after its time limit, with a single request', async ({ app, mall }) => {
  const order = orderOf(mall, 'toPay')
  const asked = () => callsTo(mall, 'orderInfo/detail').length
  const left = 10 * 60_000
  order.payUntil = mall.clock.now() + left
  await app.page.clock.install()
  await app.login('member')
  await app.open(detail, { orderSn: order.orderSn })
  await app.see('剩余')
  const calls = asked()
  mall.clock.advance(left)
  await app.page.clock.fastForward(left + 1000)
  await app.see('支付超时，系统自动取消')
  expect(asked() - calls).toBe(1)
  await app.see('删除订单')
})

journey('sends a deposit order to the address that its buyer has chosen for it, not to the default one', async ({ app, mall }) => {
  mall.orders = [orderOf(mall, 'ladderBalance')]
  await app.login('member')
  await app.open(list, { state: 1 })
  await app.tap('修改地址')
  await app.tap('林晓（公司）')
  await app.tap('确定')
  await app.seePage(list)
  await app.tap('立即支付')
  await app.tap('去付尾款')
  await app.seePage('/subcontracting/order/pay')
  expect(mall.orders[0]!.receiver!.memberName).toBe('林晓（公司）')
})

journey('asks where to send a deposit order if its address is gone, or can\'t be told from another one', async ({ app, mall }) => {
  const order = orderOf(mall, 'ladderBalance')
  mall.orders = [order]
  const own = mall.addresses.find(({ addressId }) => addressId === order.receiver!.addressId)!
  const payBalance = async () => {
    await app.open(detail, { orderSn: order.orderSn })
    await app.tap('去付款')
    await app.tap('去付尾款')
  }
  await app.login('member')
  for (const address of [order.receiver!, ...mall.addresses]) Object.assign(address, { detailAddress: '前台', telMobile: own.telMobile })
  await payBalance()
  await app.see('请设置收货地址')
  mall.addresses = mall.addresses.filter((address) => address !== own)
  order.receiver!.detailAddress = '3 幢'
  await payBalance()
  await app.see('请设置收货地址')
  await app.tap('新建收货地址')
  await app.tap('林晓（公司）')
  await app.tap('去付尾款')
  await app.seePage('/subcontracting/order/pay')
  expect(order.receiver!.memberName).toBe('林晓（公司）')
})

journey('reports one success for an action on an order when the phone sends the request twice', async ({ app, mall }) => {
  await app.login('member')
  const deeds = [
    {
      call: 'orderOperate/cancel', path: detail, query: { orderSn: known.orders.toPay }, taps: ['取消订单', '商品降价了', '确定取消', '确定'], says: '取消成功',
      isDone: () => orderOf(mall, 'toPay').refuseReason === '商品降价了',
    },
    {
      call: 'integral/orderOperate/cancel', path: '/standard/point/order/detail', query: { orderSn: known.pointsOrders.toPay }, taps: ['取消订单', '确定取消', '确定'], says: '取消成功',
      isDone: () => mall.pointsOrders.find(({ orderSn }) => orderSn === known.pointsOrders.toPay)?.state === 0,
    },
    {
      call: 'orderOperate/receive', path: detail, query: { orderSn: known.orders.shipped }, taps: ['确认收货', '确定'], says: '收货成功！',
      isDone: () => orderOf(mall, 'shipped').state === 40,
    },
    {
      call: 'orderComment/addOrderComment', path: '/subcontracting/order/publishEvaluation', query: { orderSn: known.orders.completed }, taps: ['发布'], says: '评价成功！',
      isDone: () => orderOf(mall, 'completed').isEvaluated,
    },
  ]
  for (const { call, path, query, taps, says, isDone } of deeds) {
    await app.open(path, query)
    await app.settle()
    mall.next(call, { twice: true })
    app.toasts.length = 0
    for (const text of taps) await app.tap(text)
    await app.hear(says)
    expect([call, isDone(), app.toasts]).toEqual([call, true, [says]])
  }
})

journey('confirms the receipt of two orders in quick succession', async ({ app, mall }) => {
  await app.login('member')
  await app.open(list, { state: 3 })
  const cards = app.page.locator('article.card').filter({ visible: true, hasText: '确认收货' })
  const received = () => mall.orders.filter(({ memberId, state }) => memberId === 1 && state === 40).length
  const before = received()
  mall.next('orderOperate/receive', { late: 2000 })
  for (const index of [0, 1]) {
    await cards.nth(index).getByText('确认收货').tap()
    await app.tap('确定', { now: true })
  }
  await app.settle()
  expect(received()).toBe(before + 2)
})

journey('offers to send an order to its address as edited on the way', async ({ app, mall }) => {
  const order = orderOf(mall, 'toPay')
  await app.login('member')
  await app.open(detail, { orderSn: order.orderSn })
  await app.tap('修改地址')
  await app.tap('编辑', { by: order.receiver!.detailAddress })
  await app.type('门牌号', '5 幢 101 室')
  await app.tap('提交')
  await app.see('确认修改地址?')
  await app.tap('确定')
  await app.seePage(detail)
  await app.see('5 幢 101 室')
  expect(orderOf(mall, 'toPay').receiver!.detailAddress).toBe('5 幢 101 室')
})

journey('offers to send an order to an address that was added on the way', async ({ app, mall }) => {
  const order = orderOf(mall, 'toShip')
  await app.login('member')
  await app.open(list, { state: 2 })
  await app.tap('修改地址', { by: order.lines[0]!.goodsName })
  await app.tap('新建收货地址')
  await submitAddress(app, '陈小满', '13900001111')
  await app.see('确认修改地址?')
  await app.tap('确定')
  await app.seePage(list)
  expect(order.receiver).toMatchObject({ memberName: '陈小满', detailAddress: '8号楼808' })
})

journey('requests the orders once after a search', async ({ app, mall }) => {
  await app.login('member')
  await app.open(list)
  await app.tap('.search')
  await app.type('订单号/商品名称/店铺名称', '相机')
  const calls = callsTo(mall, 'orderInfo/list').length
  await app.page.keyboard.press('Enter')
  await app.seePage(list)
  expect(callsTo(mall, 'orderInfo/list').slice(calls).map(({ data }) => data.keyword)).toEqual(['相机'])
})

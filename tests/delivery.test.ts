import { setTimeout as wait } from 'node:timers/promises'
import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { callsTo, orderOf } from './support/records'

const detail = '/subcontracting/order/detail'
const list = '/subcontracting/order/list'

journey('shows the tracking of a single parcel and of one among several', async ({ app, demo }) => {
  const orderSn = known.orders.toShip
  await app.login('member')
  demo.act('ship', { orderSn })
  await app.open(detail, { orderSn })
  await app.see('商家已发货，包裹等待揽收')
  demo.act('advance', { minutes: '1600' })
  await app.tap('商家已发货，包裹等待揽收')
  await app.seePage('/standard/logistics/lookLogistics')
  await app.see('顺丰速运')
  await app.see('快件正在派送')

  await app.open(detail, { orderSn: known.orders.partlyShipped })
  await app.tap('包裹2')
  await app.tap('查看物流')
  await app.seePage('/standard/logistics/lookLogistics')
  await app.see('快件已被揽收')
  await app.tap('待发货')
  await app.see('鲸语 Pro 主动降噪耳机')
})

journey('shows that a parcel has no tracking data yet, and not a loading error', async ({ app, mall }) => {
  await app.login('member')
  const reason = '快递公司暂无物流轨迹'
  for (const [call, path, query] of [
    ['logistics/order/getTrace', '/standard/logistics/lookLogistics', { orderSn: known.orders.shipped }],
    ['integral/order/getTrace', '/standard/point/order/lookLogistics', { orderSn: known.pointsOrders.toReceive }],
  ] as const) {
    mall.next(call, { state: 255, msg: reason })
    await app.open(path, query)
    await app.hear(reason)
    await app.see('暂无物流信息，请耐心等待哦')
    await app.seeNot('重新加载')
  }
})

journey('follows a rider on the map until the order is delivered', async ({ app, mall, demo }) => {
  const orderSn = known.orders.riderAtStore
  const { rider } = orderOf(mall, 'riderAtStore')
  await app.login('member')
  await app.open(detail, { orderSn })
  await app.see('骑手已到店')
  demo.act('rider', { orderSn })
  await app.tap('刷新进度')
  await app.see('骑手配送中')
  await app.tap('收货地址')
  await app.seePage('/subcontracting/order/riderMap')
  await app.see(rider!.name)
  await app.see('距离用户')
  demo.act('rider', { orderSn })
  await app.tap('刷新进度')
  await app.hear('暂无配送信息')
  await app.seeNot('部分内容加载失败')
  await app.back()
  await app.see('订单已完成')
  await app.tap('配送进度')
  await app.see('骑手配送完成')
  await app.back()
  await app.tap('查看送达照片')
  await app.see('1 / 2')
})

journey('shows the delivery status of the order that was tapped last', async ({ app, mall }) => {
  const [first, last] = [orderOf(mall, 'riderAwaited'), orderOf(mall, 'riderComing')].map(({ orderSn }) => orderSn)
  await app.login('member')
  await app.open(list, { state: 0 })
  await app.tap('小时达')
  await app.settle()
  mall.next('getOrderDetailLog', { late: 2000, data: { orderSn: first } })
  const buttons = app.page.getByText('配送状态', { exact: true }).filter({ visible: true })
  for (const index of [0, 1]) await buttons.nth(index).tap()
  await app.settle()
  expect(callsTo(mall, 'getOrderDetailLog').map(({ data }) => data.orderSn)).toEqual([first, last])
  await app.see('骑手已接单')
})

journey('keeps showing the pickup code without a network', async ({ app, mall }) => {
  app.expectError(/ERR_INTERNET_DISCONNECTED/)
  const { orderSn, pickupCode } = orderOf(mall, 'pickupToFetch')
  await app.login('member')
  await app.open(detail, { orderSn })
  await app.offline()
  await app.turnAway()
  await wait(1500)
  await app.see(pickupCode!)
  await app.tap('查看凭证')
  await wait(1500)
  await app.tap('返回')
  await app.see(pickupCode!)
  await app.offline(false)
  await app.tap('查看凭证')
  await app.see('请向商家出示提货码')
  await app.offline()
  await wait(4500)
  await app.see(pickupCode!)
  expect(await app.path()).toBe('/extra/nearby/voucher')
})

journey('closes the pickup voucher once the store has verified it', async ({ app, mall, demo }) => {
  const { pickupCode } = orderOf(mall, 'pickupToFetch')
  await app.login('member')
  await app.open(detail, { orderSn: known.orders.pickupToFetch })
  await app.tap('查看凭证')
  await app.see(pickupCode!)
  await app.see('请向商家出示提货码')
  demo.act('verify', { pickupCode: pickupCode! })
  await app.see('核销成功')
  await app.seePage(detail)
  await app.see('已完成')
})

journey('publishes a review with pictures once, and asks before discarding it', async ({ app, mall }) => {
  const order = orderOf(mall, 'completed')
  const goods = order.lines[0]!
  await app.login('member')
  await app.open(list, { state: 5 })
  await app.tap('评价', { by: goods.goodsName })
  await app.seePage('/subcontracting/order/publishEvaluation')
  await app.type('整体评分', '音质很好，戴着舒服')
  const picture = await app.page.screenshot()
  await app.pick(['添加图片', '从相册选择'], picture, picture)
  await app.see('2/5')

  await app.back()
  await app.see('退出后编辑过的内容将不保存')
  await app.tap('否')
  await app.see('音质很好，戴着舒服')
  mall.next('orderComment/addOrderComment', { late: 1000 })
  await app.tap('发布', { times: 3 })
  await app.hear('评价成功！')
  // Going back right after the success: no dialog appears, and the app doesn't go back a second time by itself.
  await app.back({ now: true })
  await app.seePage(list)
  await app.seeNot(goods.goodsName)
  expect(callsTo(mall, 'orderComment/addOrderComment')).toHaveLength(1)
  expect(order.isEvaluated).toBe(true)
  expect(mall.reviews[0]).toMatchObject({ productId: goods.productId, score: 5, content: '音质很好，戴着舒服', images: [expect.any(String), expect.any(String)] })
})

journey('loads delivery, after-sale and store pages again after a lost request', async ({ app }) => {
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  const { orders, afterSales } = known
  const pages = [
    ['orderInfo/detail', '/extra/nearby/voucher', { orderSn: orders.pickupToFetch }, '请向商家出示提货码'],
    ['orderInfo/detail', '/standard/logistics/lookLogistics', { orderSn: orders.shipped }, '顺丰速运'],
    ['order/getTrace', '/standard/logistics/lookLogistics', { orderSn: orders.partlyShipped }, '顺丰速运'],
    ['order/getTrace', detail, { orderSn: orders.partlyShipped }, '快件正在派送'],
    ['after/sale/detail', '/standard/refund/refundDetail', { afsSn: afterSales.refused }, '重新申请'],
    ['goods/goodsList', '/extra/o2o/store/index', { storeId: known.stores.nearby }, '塘栖枇杷'],
  ] as const
  for (const [call, path, query, text] of pages) {
    await app.page.route(`**/${call}*`, (route) => route.abort())
    await app.open(path, query)
    await app.see('重新加载')
    await app.page.unroute(`**/${call}*`)
    await app.tap('重新加载')
    await app.see(text)
  }
})

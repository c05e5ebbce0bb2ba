import { setTimeout as wait } from 'node:timers/promises'
import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import { lower } from '../demo/rules/lower'
import { ship } from '../demo/rules/orderMoves'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { callsTo } from './support/records'

const entry = '/vendor/order/entryList'
const detail = '/vendor/order/orderDetail'

type Name = keyof typeof known.sellerOrders
const orderOf = (mall: Mall, name: Name) => mall.orders.find(({ orderSn }) => orderSn === known.sellerOrders[name])!
const afterSaleOf = (mall: Mall, name: keyof typeof known.sellerAfterSales) => mall.afterSales.find(({ afsSn }) => afsSn === known.sellerAfterSales[name])!

journey('ships an order in parts despite a lost response, and the buyer tracks a parcel', async ({ app, mall, anotherPhone }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const order = orderOf(mall, 'toShipInParts')
  const [charger, powerBank, shell] = order.lines
  order.remark = '送礼，请附贺卡'
  await app.login('seller')
  await app.open(entry, { tab: 2 })
  await app.see(order.orderSn)
  await app.tap('发货', { by: order.orderSn })
  await app.see('送礼，请附贺卡')
  await app.tap('确 定')
  await app.see('请选择本次发货的产品～')
  await app.tap(charger!.goodsName)
  await app.tap('减少', { by: charger!.goodsName })
  await app.tap(shell!.goodsName)
  await app.tap('物流公司')
  await app.see('中通快递')
  await app.tap('确认')
  await app.type('请输入物流单号', 'SF 1390 0488 07721/SF1390048801135 ')

  // The response is lost. The page can't be left until the app knows that the parcel was sent: it could be sent twice.
  mall.next('orderInfo/deliver', { drop: true, late: 600 })
  await app.tap('确 定')
  await expect.poll(() => callsTo(mall, 'orderInfo/deliver')).toHaveLength(1)
  await app.back({ now: true })
  await app.hear('发货成功')
  await app.seePage(entry)
  expect(order.lines.map(({ shipped }) => shipped)).toEqual([2, 0, 1])
  expect(order.parcels[0]!.expressNumber).toBe('SF1390048807721/SF1390048801135')
  await app.tap('部分发货')
  await app.see('已发3件')
  await app.tap(charger!.goodsName)
  await app.seePage(detail)
  await app.see('下单数量6，已发数量3')

  await app.tap('发货')
  await app.tap(charger!.goodsName)
  await app.tap(powerBank!.goodsName)
  await app.tap('物流发货')
  await app.tap('无需物流')
  await app.tap('确认')
  await app.type('请输入联系人', '小周')
  await app.type('请输入联系方式', '13900001234')
  // The buyer moves the order to another address while the page is open.
  order.receiver!.detailAddress = '新天地 3 号楼'
  await app.tap('确 定')
  await app.see('收货信息已变更，请核对后再发货')
  await app.tap('确定')
  await app.see('新天地 3 号楼')
  // The buyer asks for a refund, and withdraws the request.
  order.lockState = 1
  await app.tap('确 定')
  await app.see('订单状态已变化，请返回核对')
  order.lockState = 0
  await app.tap('确定')
  // A colleague sends one piece of the order.
  ship(mall, order, {}, [{ orderProductId: powerBank!.orderProductId, num: 1 }])
  await app.tap('确 定')
  await app.see('该订单已有新的发货，请核对后再发货')
  await app.tap('确定')
  await app.see('已发数量：1')
  await app.tap(charger!.goodsName)
  await app.tap(powerBank!.goodsName)
  expect(callsTo(mall, 'orderInfo/deliver')).toHaveLength(1)
  // The response is late: further taps must not send the request again.
  mall.next('orderInfo/deliver', { late: 400 })
  await app.tap('确 定', { times: 8 })
  await app.seePage(detail)
  await app.see('商品已寄出，等待买家收货')
  expect(order.state).toBe(30)
  expect(callsTo(mall, 'orderInfo/deliver')).toHaveLength(2)

  const buyer = await anotherPhone()
  await buyer.login(`member ${order.memberId as 3}`)
  await buyer.open('/subcontracting/order/detail', { orderSn: order.orderSn })
  await buyer.tap('包裹3')
  await buyer.tap('查看物流')
  await buyer.see('小周')
})

journey('changes a price and cancels an order, but not if somebody else has just changed it', async ({ app, mall, demo }) => {
  const order = orderOf(mall, 'toPay')
  await app.login('seller')
  await app.open(entry, { tab: 1 })
  await app.tap('修改价格', { by: order.orderSn })
  await app.type('订单价格', '')
  await app.tap('确定')
  await app.see('请输入订单价格')
  await app.type('订单价格', '200.555')
  await app.type('运费', '0')
  lower(mall, order, { goods: 300, fee: 8 })
  await app.tap('确定')
  await app.hear('订单价格已变更，请核对后再修改')
  expect(order.sums.total).toBe(308)
  await app.type('订单价格', '1,200.555')
  await app.type('运费', '0')
  await app.tap('确定')
  await app.seeNot('订单价格')
  expect(order.sums.total).toBe(1200.55)
  expect(mall.payments.find(({ paySn }) => paySn === order.paySn)!.amount).toBe(1200.55)

  await app.tap(order.lines[0]!.goodsName)
  await app.see('商品改价调整')
  await app.tap('取消订单')
  await app.tap('确定')
  await app.see('请选择取消理由')
  await app.tap('取消理由')
  await app.tap('确认')
  demo.act('paid', { paySn: order.paySn })
  await app.tap('确定')
  await app.hear('订单状态已变化，请返回核对')
  await app.back()
  await app.see('待发货')
  expect(order.state).toBe(20)

  await app.tap('取消订单')
  await app.tap('取消理由')
  await app.tap('确认')
  await app.type('取消备注', '已与买家沟通')
  // The phone repeats the request. The first one cancels the order, the second one is refused.
  mall.next('orderInfo/cancel', { twice: true })
  await app.tap('确定')
  await app.seePage(detail)
  await app.see('取消原因：商品缺货,已与买家沟通')
  await app.back()
  await app.seeNot(order.orderSn)
  expect(order).toMatchObject({ state: 0, refuseRemark: '已与买家沟通' })
})

journey('corrects a mistyped price before the page has reloaded', async ({ app, mall }) => {
  const order = orderOf(mall, 'toPay')
  await app.login('seller')
  await app.page.route(/orderInfo\/(list|detail)/, async (call) => {
    await wait(1500)
    await call.continue()
  })
  for (const [path, query] of [[entry, { tab: 1 }], [detail, { orderSn: order.orderSn }]] as const) {
    await app.open(path, query)
    for (const price of ['200', '20']) {
      await app.tap('修改价格', { by: order.orderSn, now: true })
      await app.page.getByLabel('订单价格').fill(price)
      await app.tap('确定', { now: true })
      await expect.poll(() => order.sums.total).toBe(Number(price) + 8)
    }
  }
})

journey('prepares an order for pickup, ships virtual goods, and names the courier of another order', async ({ app, mall, anotherPhone }) => {
  const order = orderOf(mall, 'toStockUp')
  await app.login('seller')
  await app.open(detail, { orderSn: order.orderSn })
  await app.tap('备货完成')
  await app.see('备货后买家可提货,确定备货完成?')
  mall.next('orderInfo/stockUp', { state: 255, msg: '系统繁忙，请稍后再试' })
  await app.tap('确定')
  await app.see('系统繁忙，请稍后再试')
  await app.tap('确定')
  await app.see('商品已完成备货，等待买家提货')
  expect(order.pickupCode).toBeTruthy()

  const virtual = orderOf(mall, 'toShipVirtual')
  await app.open(entry, { tab: 2 })
  await app.see('序列号：XY-2077-0042')
  await app.tap('发货', { by: virtual.orderSn })
  await app.tap('确定')
  await app.seeNot(virtual.orderSn)
  expect(virtual.state).toBe(40)

  const nearby = mall.orders.find(({ orderSn }) => orderSn === known.orders.nearbyReady)!
  const grocer = await anotherPhone()
  await grocer.login('seller 12')
  await grocer.open(entry, { tab: 2 })
  await grocer.tap('商家自送', { by: nearby.orderSn })
  await grocer.type('配送人', '阿卜杜热合曼·阿卜杜热西提')
  await grocer.type('配送人手机号', '1380000')
  await grocer.tap('确定')
  await grocer.see('请输入正确的配送人手机号')
  await grocer.type('配送人手机号', '+86 138 0000 1234')
  // The buyer asks for a refund, and withdraws the request.
  nearby.lockState = 1
  await grocer.tap('确定')
  await grocer.see('订单状态已变化，请返回核对')
  expect(callsTo(mall, 'orderInfo/selfDeliver')).toEqual([])
  nearby.lockState = 0
  await grocer.tap('确定')
  await grocer.seeNot(nearby.orderSn)
  await grocer.open(detail, { orderSn: nearby.orderSn })
  await grocer.see('商家正在为您配送，配送员：阿卜杜热合曼·阿卜杜热西提')
})

journey('tells a same-city store which goods are refunded, and the buyer\'s remark, before the others leave', async ({ app, mall }) => {
  const order = mall.orders.find(({ orderSn }) => orderSn === known.orders.nearbyToAccept)!
  const [loquats, cherries] = order.lines
  // The store has agreed, but the mall hasn't paid the money back yet.
  loquats!.afs = { afsSn: '1', button: 401, label: '退款中', stateText: '待平台审核' }
  order.lockState = 1
  order.remark = '少冰'
  loquats!.specValues = '大份'
  await app.login('seller 12')
  await app.open(entry, { tab: 2 })
  cherries!.afs = loquats!.afs
  await app.tap('备货完成', { by: order.orderSn })
  await app.see(`${cherries!.goodsName} ${cherries!.specValues}：退款中`)
  await app.tap('我知道了')
  cherries!.afs = undefined
  for (const action of ['呼叫骑手', '备货完成', '商家自送']) {
    await app.tap(action, { by: order.orderSn })
    await app.see(`${loquats!.goodsName} 大份：退款中`)
    await app.see('订单备注：少冰')
    if (action === '呼叫骑手') await app.tap('取消')
    if (action === '备货完成') await app.tap('确定')
  }
})

journey('names the order that a seller is about to prepare or cancel, because the rows of the list move', async ({ app }) => {
  const by = known.orders.nearbyToAccept
  const name = '塘栖枇杷 500g x1、智利车厘子 500克 x1'
  await app.login('seller 12')
  await app.open(entry, { tab: 2 })
  await app.tap('备货完成', { by })
  await app.see(name)
  await app.tap('取消')
  await app.tap('取消订单', { by })
  await app.seePage('/vendor/order/agreeReturn')
  await app.see(name)
})

journey('shows the seller a rider\'s distance, or only the rider\'s name if the position is unknown', async ({ app, mall, demo }) => {
  const orderSn = known.sellerOrders.bringing
  const { rider } = orderOf(mall, 'bringing')
  await app.login('seller 12')
  await app.open(detail, { orderSn })
  await app.see('距离您')
  await app.see(rider!.name)
  mall.next('orderInfo/mapTrack', { state: 255, msg: '暂无配送信息' })
  await app.reload()
  await app.see(rider!.name)
  await app.seeNot('地图加载中')
  await app.seeNot('距离您')
  demo.act('rider', { orderSn })
  await app.open(detail, { orderSn })
  await app.see('订单完成')
})

journey('follows a rider called from the order\'s page, the next rider, and the store\'s own courier', async ({ app, mall, demo }) => {
  const order = mall.orders.find(({ orderSn }) => orderSn === known.orders.nearbyReady)!
  await app.login('seller 12')
  await app.open(detail, { orderSn: order.orderSn })
  await app.tap('呼叫骑手')
  await app.tap('确定')
  await app.see('待骑手接单')
  demo.act('rider', { orderSn: order.orderSn })
  await app.turnAway()
  await app.see('距商家')
  order.rider!.name = '新骑手'
  await app.turnAway()
  await app.see('配送员：新骑手')
  order.rider = undefined
  await app.turnAway()
  await app.tap('商家自送')
  await app.type('配送人', '店员小周')
  await app.type('配送人手机号', '13800001234')
  await app.tap('确定')
  await app.see('配送员：店员小周')
  await app.seeNot('新骑手')
})

journey('accepts a return, confirms the receipt of another one, and refuses a third one', async ({ app, mall, anotherPhone }) => {
  const wanted = afterSaleOf(mall, 'returnToHandle')
  await app.login('seller')
  await app.open(entry, { switch: 2, tab: 1 })
  await app.tap('同意并发送地址', { by: wanted.afsSn })
  await app.tap('星曜华南仓')
  mall.next('after/sale/audit', { twice: true })
  await app.tap('确 定')
  await app.see('已同意')
  await app.seeNot('选择收货地址')
  expect(wanted.state).toBe(201)

  const buyer = await anotherPhone()
  await buyer.login(`member ${wanted.memberId as 3}`)
  await buyer.open('/standard/refund/refundDetail', { afsSn: wanted.afsSn })
  await buyer.see('星曜华南仓')

  const sent = afterSaleOf(mall, 'returnOnItsWay')
  await app.tap('已收到货，同意退款', { by: sent.afsSn })
  await app.see('退款将按支付方式原路退回')
  await app.tap('确 定')
  await app.seeNot('退款将按支付方式原路退回')
  expect(sent.state).toBe(203)

  const late = afterSaleOf(mall, 'returnJustSent')
  await app.tap('星曜 20000 毫安充电宝', { by: late.afsSn })
  await app.seePage('/vendor/order/afSaleDetail')
  await app.tap('拒绝退款申请')
  await app.see('星曜 20000 毫安充电宝 x1')
  await app.tap('确 定')
  await app.see('请填写拒绝理由')
  await app.type('请输入拒绝理由', '商品有使用痕迹')
  await app.tap('确 定')
  await app.see('拒绝原因：商品有使用痕迹')
  await app.back()
  await app.see('商家拒绝售后')
  expect(late.state).toBe(103)
})

journey('allows shipping after a refused refund, and decides on each after-sale once', async ({ app, mall, demo }) => {
  const order = orderOf(mall, 'toShipLocked')
  const wanted = afterSaleOf(mall, 'refundToHandle')
  await app.login('seller')
  await app.open(entry, { tab: 2 })
  await app.tap(order.lines[0]!.goodsName, { by: order.orderSn })
  await app.tap('退款中')
  await app.tap('拒绝退款申请')
  await app.type('请输入拒绝理由', '今天就发货')
  mall.next('after/sale/audit', { late: 400 })
  await app.tap('确 定', { times: 2 })
  await app.see('拒绝原因：今天就发货')
  await app.back()
  await app.seePage(detail)
  await app.see('发货')
  await app.back()
  await app.tap('发货', { by: order.orderSn })
  await app.seePage('/vendor/order/delivery')
  await app.back()
  await app.tap('售后')
  await app.seeNot('拒绝退款申请')
  expect(wanted.state).toBe(103)
  expect(callsTo(mall, 'after/sale/audit')).toHaveLength(1)

  // A colleague decides while the sheet is open.
  const { afsSn } = afterSaleOf(mall, 'returnToHandle')
  await app.open('/vendor/order/afSaleDetail', { afsSn })
  await app.tap('同意并发送地址')
  demo.act('refuseAfterSale', { afsSn })
  await app.tap('确 定')
  await app.hear('售后状态已变化')
  await app.see('拒绝原因')
  await app.seeNot('选择收货地址')
})

journey('shows what has happened to an order or a return while the seller was in another app', async ({ app, mall, demo }) => {
  await app.login('seller')
  const order = orderOf(mall, 'toShip')
  await app.open(detail, { orderSn: order.orderSn })
  await app.see('取消订单')
  ship(mall, order)
  await app.turnAway()
  await app.seeNot('取消订单')

  const { afsSn } = afterSaleOf(mall, 'returnToHandle')
  await app.open('/vendor/order/afSaleDetail', { afsSn })
  await app.see('同意并发送地址')
  demo.act('refuseAfterSale', { afsSn })
  await app.turnAway()
  await app.see('拒绝原因')
})

journey('filters orders by buyer, date and search word', async ({ app, mall }) => {
  await app.login('seller')
  await app.open(entry)
  await app.tap('筛选')
  await app.type('会员名称', '苏晴')
  await app.tap('近7天')
  await app.tap('快递发货')
  await app.tap('确定')
  await app.see(known.sellerOrders.shippedByStore)
  await app.seeNot(known.sellerOrders.shipped)
  // Order numbers copied from a chat often come with spaces.
  await app.type('请输入订单号/商品名称', ` ${known.sellerOrders.shippedByStore} `)
  await app.tap('搜索')
  await app.seeNot(known.sellerOrders.reduced)
  await app.see('数据加载完毕')
  expect(callsTo(mall, 'orderInfo/list').at(-1)!.data).toMatchObject({ keyword: known.sellerOrders.shippedByStore, memberName: '苏晴', deliverMethod: '1' })

  // Orders and after-sales have separate search words.
  await app.tap('售后')
  await app.seeNot(known.sellerOrders.shippedByStore)
  await app.tap('订单')
  await app.see(known.sellerOrders.shippedByStore)
  await app.tap('清空')
  await app.see(known.sellerOrders.reduced)
  await app.tap('筛选')
  await app.tap('重置')
  await app.see(known.sellerOrders.toPayGroup)
})

journey('hides orders from staff without permission to see them', async ({ app, mall }) => {
  await app.login('seller 15')
  await app.open(entry)
  await app.see('退款编号')
  await app.seeNot('订单管理')
  expect(callsTo(mall, 'orderInfo/list')).toEqual([])
  await app.open(detail, { orderSn: known.sellerOrders.toShip })
  await app.see('您暂无访问权限')
  expect(callsTo(mall, 'orderInfo/detail')).toEqual([])
})

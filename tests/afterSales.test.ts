import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { OrderName } from '../demo/seed/orders'
import type { App } from './support/app'
import { journey, type Journey } from './support/journey'
import { callsTo, orderOf, picture } from './support/records'

const order = '/subcontracting/order/detail'
const detail = '/standard/refund/refundDetail'

/** Opens one of the member's orders. `givenBack` returns the amount refunded since. */
const openOrder = async ({ app, mall }: Pick<Journey, 'app' | 'mall'>, name: OrderName) => {
  const record = orderOf(mall, name)
  const member = mall.members.find(({ memberId }) => memberId === record.memberId)!
  const before = member.balance
  await app.login('member')
  await app.open(order, { orderSn: known.orders[name] })
  return {
    order: record,
    afterSales: () => mall.afterSales.filter(({ orderSn }) => orderSn === record.orderSn),
    givenBack: () => Math.round((member.balance - before) * 100) / 100,
  }
}

const choose = async (app: App, row: string, option: string) => {
  await app.tap(row)
  await app.tap(option)
  await app.tap('确定')
}
const send = async (app: App) => {
  await app.tap('提交')
  await app.see('确定退款?')
  await app.tap('确定')
}
const addVouchers = (app: App, count: number) => app.pick(['添加图片', '从相册选择'], ...Array<Buffer>(count).fill(picture))

journey('refunds an unshipped order once, although responses are lost', async ({ app, mall, demo }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const { order: record, afterSales, givenBack } = await openOrder({ app, mall }, 'toShip')
  await app.tap('申请退款')
  await app.see('仅退款(无需退货)')
  await app.seeNot('退货退款')
  await app.tap('仅退款(无需退货)')
  await app.tap('退款原因')
  await app.see('请选择货物状态')
  await choose(app, '货物状态', '未收到货')
  await choose(app, '退款原因', '缺货')

  // The response to the application is lost, and the request that checks whether it has arrived fails, too.
  mall.next('apply/submit', { drop: true })
  for (const trouble of [{}, { state: 255 }]) mall.next('apply/getOrderProductDetail', trouble)
  await send(app)
  await app.see('网络异常，请稍后重试')
  await send(app)
  await app.seePage(order)
  await app.see('退款中')
  expect(callsTo(mall, 'apply/submit')).toHaveLength(1)

  const [{ afsSn, reason }, ...others] = afterSales()
  expect([reason, others]).toEqual(['缺货', []])
  demo.act('agreeAfterSale', { afsSn })
  demo.act('refund', { afsSn })
  await app.tap('退款中')
  await app.seePage(detail)
  await app.see('退款成功')
  expect([givenBack(), record.state]).toEqual([record.sums.total, 50])
})

for (const count of [1, 2]) journey(`asks for the price of ${count} goods without the freight if the store ships them while the buyer is applying`, async ({ app, mall, demo }) => {
  const { lines, sums } = orderOf(mall, 'toShip')
  sums.originalFee = 12
  if (count === 2) lines.push({ ...lines[0]!, orderProductId: 1, goodsName: '第二件' })
  const { order: record, afterSales } = await openOrder({ app, mall }, 'toShip')
  await app.tap('申请退款')
  await app.tap('仅退款(无需退货)')
  if (count === 2) for (const text of ['批量退款', '第二件', '提交']) await app.tap(text)
  await choose(app, '货物状态', '未收到货')
  await choose(app, '退款原因', '缺货')
  await app.see('含运费12元')
  demo.act('ship', { orderSn: record.orderSn })
  await send(app)
  await app.hear('退款金额超过可退金额')
  await app.see('不包含运费')
  await send(app)
  await app.seePage(order)
  expect(afterSales().map(({ amount }) => amount)).toEqual(lines.map(() => 238))
})

journey('a buyer returns goods with pictures and a tracking number, and gets the refund', async ({ app, mall, demo }) => {
  const { order: record, afterSales, givenBack } = await openOrder({ app, mall }, 'completed')
  await app.tap('申请售后')
  await app.tap('退货退款')
  await choose(app, '退货原因', '质量问题')
  await choose(app, '寄件方式', '自行寄回')
  await app.seeNot('上门时间')
  await app.type('请输入退款说明', '左耳没有声音')
  await app.tap('提交')
  await app.see('上传凭证至少上传一个')
  await addVouchers(app, 3)
  await app.see('3/5')
  await addVouchers(app, 4)
  await app.seeNot('添加图片')
  await app.tap('删除', { by: '上传凭证' })
  await app.see('4/5')
  // A slip of the finger doesn't discard the text and the pictures.
  await app.back()
  await app.see('退出后编辑过的信息将不会保存')
  await app.tap('取消')
  await send(app)
  await app.seePage(order)
  const [afterSale] = afterSales()
  expect(afterSale).toMatchObject({ state: 101, description: '左耳没有声音', images: { length: 4 } })

  demo.act('agreeAfterSale', { afsSn: afterSale.afsSn })
  await app.tap('退款中')
  await app.tap('填写物流单号')
  await app.type('请填写物流单号', 'SF123 SF456')
  await app.tap('提交')
  await app.see('请输入正确的物流单号！')
  const parcel = 'JDVA00293847561-1-1-'
  await app.type('请填写物流单号', `${parcel.replace('0029', '0 029')} `)
  await app.tap('请选择物流公司')
  await app.type('请输入物流公司', '丰')
  await app.seeNot('中通快递')
  await app.tap('顺丰速运')
  await app.see('顺丰速运')
  await app.tap('提交')
  await app.seePage(detail)
  await app.see('等待商家收货')
  await app.see(`顺丰速运 ${parcel}`)

  demo.act('receiveReturn', { afsSn: afterSale.afsSn })
  demo.act('refund', { afsSn: afterSale.afsSn })
  await app.tap('进度详情')
  await app.see('平台已退款')
  await app.see('问题描述：左耳没有声音')
  expect(givenBack()).toBe(record.lines[0].paid)
})

journey('lets a buyer who switches from a refund to a return send the goods back', async ({ app, mall, demo }) => {
  // This store has no couriers for returns.
  orderOf(mall, 'completed').storeId = 1002
  const { afterSales } = await openOrder({ app, mall }, 'completed')
  await app.tap('申请售后')
  await app.tap('仅退款(无需退货)')
  await choose(app, '申请类型', '退货退款')
  await app.see('自行寄回')
  await choose(app, '退货原因', '质量问题')
  await addVouchers(app, 1)
  await app.see('1/5')
  await send(app)
  await app.seePage(order)
  demo.act('agreeAfterSale', { afsSn: afterSales()[0]!.afsSn })
  await app.tap('退款中')
  await app.see('填写物流单号')
})

journey('applies again after a refused refund, and withdraws the new application', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/refund/returnAndRefundList', { state: 0 })
  await app.open(detail, { afsSn: known.afterSales.refused })
  await app.see('商品已使用，不符合退款条件')
  await app.tap('重新申请')
  await app.tap('仅退款(无需退货)')
  await choose(app, '货物状态', '已收到货')
  await choose(app, '退款原因', '商品与描述不符')
  // An emptied field stands for the whole amount.
  const whole = mall.afterSales.find(({ afsSn }) => afsSn === known.afterSales.refused)!.amount
  const amount = app.page.getByLabel('退款金额')
  await amount.fill('')
  await amount.blur()
  expect(await amount.inputValue()).toBe(whole.toFixed(2))
  await app.type('退款金额', '100')
  await addVouchers(app, 1)
  await app.see('1/5')
  // The typed amount stays after a refusal.
  mall.next('apply/submit', { state: 255, msg: '系统繁忙' })
  await send(app)
  await app.hear('系统繁忙')
  await send(app)
  await app.see('提交成功')
  const [again] = mall.afterSales
  expect(again).toMatchObject({ state: 100, amount: 100, reason: '商品与描述不符' })

  // The app goes back by itself after the success. Opening another page before that would have no effect.
  await app.page.waitForURL('**/selectService?*')
  await app.open('/standard/refund/returnAndRefundList', { state: 0 })
  await app.tap('撤销申请', { by: '100' })
  await app.tap('确认撤销')
  await app.see('请输入撤销原因')
  await app.type('必填项，限50字', ' 不想退了 ')
  await app.tap('确认撤销')
  await app.see('撤销成功')
  await app.seeNot('撤销原因')
  expect(again).toMatchObject({ state: 202, storeRemark: '买家撤销：不想退了' })
})

journey('reports no success for a withdrawal or application that comes too late, also in another time zone', async ({ app, mall, demo }) => {
  const afsSn = known.afterSales.refundToHandle
  await app.login('member')
  await app.open(detail, { afsSn })
  await app.see('还剩1 天 23 小时')
  await app.tap('撤销申请')
  await app.type('必填项，限50字', '不想退了')
  demo.act('refuseAfterSale', { afsSn })
  await app.tap('确认撤销')
  await app.hear('售后状态已变化，无法撤销')
  await app.see('重新申请')
  await app.seeNot('撤销原因')

  const [line] = orderOf(mall, 'toShip').lines
  await app.open('/standard/refund/applyRefund', { serviceType: '0', orderProductId: line.orderProductId })
  await choose(app, '货物状态', '未收到货')
  await choose(app, '退款原因', '缺货')
  line.afs = { afsSn, button: 301, label: '退款中', stateText: '待商家审核' }
  await send(app)
  await app.hear('该商品已申请售后，请勿重复提交')
  expect(app.toasts).not.toContain('提交成功')
}, () => ({ timezoneId: 'America/Los_Angeles' }))

journey('returns several goods of an order in one application, with a pickup tomorrow', async ({ app, mall }) => {
  const { order: { lines }, afterSales } = await openOrder({ app, mall }, 'completedThreeLines')
  await app.tap('申请售后', { by: lines[0].goodsName })
  await app.tap('退货退款')
  await app.tap('批量退货')
  await app.tap(lines[1].goodsName)
  await app.tap('提交')
  await app.see('已选4件商品')
  await app.tap('批量退货')
  await app.see(lines[2].goodsName)
  expect(await app.page.getByRole('checkbox', { checked: true }).count()).toBe(1)
  await app.back()

  await choose(app, '退货原因', '其他')
  await app.tap('上门时间')
  await app.tap('明天')
  await app.tap('10:00 -- 12:00')
  await app.page.getByRole('button', { name: '10:00 -- 12:00', pressed: true }).waitFor()
  await app.tap('确定')
  await app.tap('林晓')
  await app.tap('黄龙时代广场')
  await addVouchers(app, 1)
  await app.see('1/5')
  await send(app)
  await app.seePage(order)
  const made = afterSales().reverse()
  expect(made.map(({ orderProductId, num, amount }) => [orderProductId, num, amount])).toEqual(lines.slice(0, 2).map(({ orderProductId, num, paid }) => [orderProductId, num, paid]))
  expect(made[0].courier).toMatchObject({ addressId: 2, from: expect.stringContaining(' 10:00:00') })
})

journey('enters the tracking number of a parcel for all goods that it contains', async ({ app, mall, demo }) => {
  orderOf(mall, 'completedThreeLines').lines[1]!.specValues = '驼色 M'
  const { order: { lines }, afterSales } = await openOrder({ app, mall }, 'completedThreeLines')
  await app.tap('申请售后', { by: lines[0].goodsName })
  await app.tap('退货退款')
  await app.tap('批量退货')
  await app.tap(lines[1].goodsName)
  await app.tap('提交')
  await choose(app, '退货原因', '其他')
  await choose(app, '寄件方式', '自行寄回')
  await addVouchers(app, 1)
  await app.see('1/5')
  await send(app)
  await app.seePage(order)
  for (const { afsSn } of afterSales()) demo.act('agreeAfterSale', { afsSn })
  await app.tap('退款中', { by: lines[0].goodsName })
  app.expectError(/ERR_EMPTY_RESPONSE/)
  // The buyer submits the form before the other returns are loaded.
  for (let attempt = 0; attempt < 3; attempt += 1) mall.next('orderInfo/detail', { drop: true })
  await app.tap('填写物流单号')
  await app.type('请填写物流单号', 'SF123')
  await app.tap('请选择物流公司')
  await app.tap('顺丰速运')
  await app.see('重新加载')
  await app.tap('提交')
  await app.see(`${lines[1].goodsName} 驼色 M也在这个包裹里吗？`)
  await app.tap('是')
  await app.seePage(detail)
  expect(afterSales().map(({ state, parcel }) => [state, parcel?.expressNumber])).toEqual([[102, 'SF123'], [102, 'SF123']])
})

journey('returns goods for the reason that is ticked, although the buyer first wanted to keep them', async ({ app, mall }) => {
  const { afterSales } = await openOrder({ app, mall }, 'completed')
  await app.tap('申请售后')
  await app.tap('仅退款(无需退货)')
  await choose(app, '货物状态', '未收到货')
  await choose(app, '退款原因', '缺货')
  await choose(app, '申请类型', '退货退款')
  await app.tap('退货原因')
  const ticked = await app.page.getByRole('radio', { checked: true }).last().textContent()
  await app.tap('确定')
  await choose(app, '寄件方式', '自行寄回')
  await addVouchers(app, 1)
  await send(app)
  await app.seePage(order)
  expect(afterSales()).toMatchObject([{ reason: ticked }])
})

journey('asks for a new pickup address after the chosen one was deleted', async ({ app, mall }) => {
  await openOrder({ app, mall }, 'completed')
  await app.tap('申请售后')
  await app.tap('退货退款')
  await app.tap('武林广场')
  await app.seePage('/pages/address/list')
  await app.tap('删除', { by: '武林广场' })
  await app.tap('确定')
  await app.seeNot('武林广场')
  await app.back()
  await app.see('新建收货地址')
})

journey('reports success for a tracking number and a withdrawal when the phone sends the request twice', async ({ app, mall }) => {
  const afterSale = mall.afterSales.find(({ afsSn }) => afsSn === known.afterSales.toSendBack)!
  await app.login('member')
  await app.open(detail, { afsSn: afterSale.afsSn })
  await app.tap('填写物流单号')
  await app.type('请填写物流单号', 'SF123')
  await app.tap('请选择物流公司')
  await app.tap('顺丰速运')
  mall.next('sale/deliverGoods', { twice: true })
  await app.tap('提交')
  await app.seePage(detail)
  await app.see('顺丰速运 SF123')

  await app.open(detail, { afsSn: known.afterSales.returnToHandle })
  await app.tap('撤销申请')
  await app.type('必填项，限50字', '不想退了')
  mall.next('apply/cancelRefundApply', { twice: true })
  await app.tap('确认撤销')
  await app.seeNot('撤销原因')
  expect(app.toasts.filter((text) => text !== '加载中')).toEqual(['提交成功', '撤销成功'])
})

for (const [name, text] of [['toBeFetchedByNobody', '运力紧张，请联系商家处理'], ['toBeFetched', '上门取件，请在快递员上门后出示']] as const) {
  journey(`lets a buyer to whom no courier comes send the goods himself (${name})`, async ({ app, mall, demo }) => {
    const afterSale = mall.afterSales.find(({ afsSn }) => afsSn === known.afterSales[name])!
    await app.login('member')
    demo.act('advance', { minutes: String(3 * 1440) })
    await app.open(detail, { afsSn: afterSale.afsSn })
    await app.see(text)
    await app.tap('填写物流单号')
    await app.type('请填写物流单号', 'SF123')
    await app.type('请输入退货快递费', '-12.5')
    await app.tap('请选择物流公司')
    await app.tap('顺丰速运')
    await app.tap('提交')
    await app.seePage(detail)
    await app.see('等待商家收货')
    expect(afterSale.parcel).toMatchObject({ expressNumber: 'SF123', fee: 12.5 })
  })
}

journey('submits a refund and opens the tracking form although the server refuses some details', async ({ app, mall }) => {
  const { afterSales } = await openOrder({ app, mall }, 'completed')
  for (const call of ['apply/applyInfo', 'apply/countReturnMoney', 'after/sale/detail']) mall.next(call, { state: 255, msg: '系统繁忙' })
  await app.tap('申请售后')
  await app.tap('仅退款')
  await choose(app, '货物状态', '未收到货')
  await choose(app, '退款原因', '拍错、多拍、不喜欢')
  await app.tap('重新加载')
  await app.see('退款金额不可修改')
  await send(app)
  await app.seePage(order)
  expect(afterSales()[0]).toMatchObject({ reason: '拍错、多拍、不喜欢', amount: orderOf(mall, 'completed').lines[0]!.paid })

  await app.open('/standard/logistics/logisticsBill', { afsSn: known.afterSales.toSendBack })
  await app.see('退货快递费')
})

journey('reads the progress of an exchange from the exchanges, not the refunds', async ({ app, mall }) => {
  await openOrder({ app, mall }, 'inExchange')
  await app.tap('换货中')
  await app.tap('进度详情')
  await app.see('您提交了换货申请')
  expect(callsTo(mall, 'after/sale/detail')).toEqual([])
})

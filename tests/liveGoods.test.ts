import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { payElsewhere } from './support/payElsewhere'

const room = '/extra/live/livePlayApp'

journey('a viewer buys the goods shown in a live room, and returns to the room', async ({ app, mall }) => {
  const live = mall.lives.find(({ liveId }) => liveId === known.lives.onAir)!
  live.linkedGoodsId = 3012
  // The ordinary cart contains goods that can't be sent to the viewer.
  const { goodsId, productId } = known.goods.undeliverable
  const { districtCode } = mall.addresses.find(({ memberId, isDefault }) => memberId === 1 && isDefault)!
  mall.goods.find((goods) => goods.goodsId === goodsId)!.undeliverable = [districtCode!]
  mall.cartLines = [{ cartId: 900, memberId: 1, productId, buyNum: 1, isChecked: true, addedAt: 0, shownPrice: 4599 }]
  await app.login('member')
  await app.open(room, { live_id: live.liveId })
  await app.see('星曜 65W 氮化镓充电器')
  // The request succeeds, but its response is lost.
  mall.next('cart/add', { drop: true })
  app.expectError(/cart\/add/)
  await app.tap('加入购物车')
  await app.see('加入购物车成功！')

  await app.tap('购物车')
  await app.tap('增加')
  await app.see('258')
  await app.tap('去结算')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('直播商品，')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  await payElsewhere(app, 'pay')
  await app.tap('返回直播间')
  await app.seePage(room)
  const order = mall.orders.find(({ liveId, lines }) => liveId === live.liveId && lines[0].goodsId === 3012)
  expect(order?.lines).toMatchObject([{ num: 2 }])
  await app.tap('购物车')
  await app.see('购物车是空的')
})

journey('marks sold-out goods in the live cart, and selects or deselects the others together', async ({ app, mall }) => {
  const lines = [known.goods.plain, known.goods.withReviews].map(({ productId }, index) =>
    ({ cartId: 900 + index, memberId: 1, productId, buyNum: 1, isChecked: true, addedAt: 0, shownPrice: 0, liveId: known.lives.onAir }))
  mall.cartLines = lines
  const gone = mall.goods.find(({ goodsId }) => goodsId === known.goods.plain.goodsId)!
  gone.products[0].stock = 0
  await app.login('member')
  await app.open(room, { live_id: known.lives.onAir })
  await app.tap('购物车')
  await app.see('已选1件')
  expect(await app.page.getByRole('checkbox', { name: gone.goodsName }).isDisabled()).toBe(true)
  await app.tap('全选')
  await app.see('已选0件')
})

journey('requires a spec and the minimum sum for same-city goods in a live room, and shows their order once it is paid', async ({ app, mall, demo }) => {
  await app.login('member')
  await app.open(room, { live_id: known.lives.sameCity })
  await app.tap('商品')
  await app.tap('订单')
  await app.see('待商家接单')
  await app.back()
  await app.tap('加入购物车', { by: '塘栖枇杷' })
  await app.see('加入购物车成功')
  await app.tap('去结算')
  await app.see('还差3.10元起送')

  await app.tap('选规格', { by: '智利车厘子' })
  await app.tap('500克')
  await app.tap('加入购物车', { by: '购买数量' })
  await app.see('请选择规格')
  // A tap before the response arrives adds the spec that was just chosen.
  mall.next('goods/productInfo', { late: 800 })
  await app.tap('1千克')
  mall.next('cart/add', { late: 800 })
  await app.tap('加入购物车', { by: '购买数量', now: true, times: 4 })
  await app.seeNot('购买数量')
  await app.tap('去结算')
  await app.seePage('/subcontracting/order/confirmOrder')
  expect(mall.cartLines.filter(({ liveId }) => liveId === known.lives.sameCity)).toMatchObject([{ buyNum: 1 }, { buyNum: 1 }])

  // The payment seems to have failed, but arrives before the viewer tries again.
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  const paySn = new URL(app.page.url()).searchParams.get('paySn')!
  await payElsewhere(app, 'fail')
  await app.see('剩余支付时间')
  demo.act('paid', { paySn })
  await app.tap('重新支付')
  await app.seePage('/subcontracting/order/list')
  await app.see('待商家接单')
})

journey('a guest can view the goods of a live room, but must log in to add them to the cart', async ({ app }) => {
  await app.open(room, { live_id: known.lives.sameCity })
  await app.tap('商品')
  await app.tap('加入购物车', { by: '塘栖枇杷' })
  await app.see('请登录')
  await app.tap('取消')
  await app.tap('购买', { by: '塘栖枇杷' })
  await app.seePage('/standard/product/detail')
  await app.back()
  await app.see('智利车厘子')
  await app.tap('关闭')
  await app.seeNot('智利车厘子')
})

journey('a viewer joins a lucky bag by following and commenting, and opens the prize after the draw', async ({ app, demo, mall }) => {
  const liveId = known.lives.onAir
  demo.act('startBag', { liveId: String(liveId), follow: '1', comment: '新品大卖', seconds: '600' })
  await app.login('member 5')
  // By the clock of a phone that is a day ahead, the lucky bag would be over.
  await app.page.clock.setSystemTime(Date.now() + 86_400_000)
  await app.open(room, { live_id: liveId })
  await app.tap('福袋')
  await app.tap('点击关注参与')
  await app.see('参与成功')
  expect(mall.luckyBags.at(-1)?.joined).toEqual([5])
  await app.see('新品大卖')

  demo.act('drawBag', { liveId: String(liveId) })
  await app.see('恭喜抽中福袋')
  await app.tap('立即领取奖品')
  await app.tap('去兑奖中心')
  await app.seePage('/pages/user/minePrize')
  await app.see('福袋名称：直播福袋')
  await app.back()
  await app.seePage(room)
  await app.seeNot('恭喜抽中福袋')
})

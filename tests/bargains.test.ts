import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { signIn } from './support/signIn'

journey('takes coupons in the coupon centre, and opens the goods for one of them', async ({ app, mall }) => {
  await app.open('/standard/coupon/couponCenter')
  await app.tap('立即领取', { by: '满500元可用' })
  await app.see('请登录')

  await app.login('member 2')
  await app.open('/standard/coupon/myCoupon')
  await app.see('暂无优惠券，去领券中心看看吧')
  await app.tap('领券中心')
  await app.tap('立即领取', { by: '满500元可用' })
  await app.see('领取成功!')
  await app.see('已领')
  await app.tap('立即领取', { by: '随机金额券' })
  await app.tap('去使用', { by: '恭喜您获得' })
  await app.seePage('/standard/coupon/myCoupon')
  await app.see('随机金额券')
  await app.back()
  await app.tap('关闭', { by: '恭喜您获得' })
  await app.back()
  await app.tap('立即使用', { by: '满500元可用' })
  await app.seePage('/standard/product/list')
  expect(mall.memberCoupons.filter(({ memberId }) => memberId === 2)).toHaveLength(2)
})

journey('the coupon centre shows the goods of the store that a coupon is for', async ({ app }) => {
  await app.login('member')
  await app.open('/standard/coupon/couponCenter')
  await app.tap('全部')
  await app.tap('立即领取', { by: '满199元可用' })
  await app.see('领取成功!')
  await app.tap('已领', { by: '满199元可用' })
  await app.seePage('/standard/product/list')
  await app.see('Lumenda 自营旗舰店')
  await app.seeNot('若川男装')
})

journey('offers a coupon no longer once an order has used it', async ({ app }) => {
  await app.login('member')
  await app.open('/standard/coupon/myCoupon')
  await app.tap('立即使用', { by: '满30元可用' })
  await app.tap('青屿 白瓷盖碗')
  await app.tap('立即购买')
  await app.tap('立即购买')
  await app.tap('提交订单')
  for (const page of ['/subcontracting/order/pay', '/standard/product/detail', '/standard/product/list']) {
    await app.seePage(page)
    await app.back()
  }
  await app.see('满100元可用')
  await app.seeNot('满30元可用')
})

journey('opens the store of a takeaway coupon', async ({ app }) => {
  await app.login('member')
  await app.open('/standard/coupon/myCoupon')
  await app.tap('立即使用', { by: '外卖券' })
  await app.seePage('/extra/o2o/store/index')
})

journey('sets a reminder for a coming seckill, and orders at the price of a running one', async ({ app, mall }) => {
  await app.open('/standard/seckill/seckill')
  await app.tap('即将开始')
  await app.tap('设置提醒')
  await app.seePage('/pages/public/login')
  expect(mall.reminders.size).toBe(0)

  await signIn(app, mall, 1)
  await app.seePage('/standard/seckill/seckill')
  await app.tap('设置提醒')
  await app.see('取消提醒')
  expect(mall.reminders.size).toBe(1)

  await app.tap('已开抢')
  await app.tap('已抢完')
  await app.see('该商品已抢完，去看看别的吧！')
  await app.tap('去抢购')
  await app.seePage('/standard/product/detail')
  expect(new URL(app.page.url()).searchParams.get('productId')).toBe(String(known.goods.seckillRunning.productId))
  await app.tap('立即秒杀')
  await app.tap('立即秒杀', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('99')
})

journey('opens a ranking and one of its goods', async ({ app }) => {
  await app.open('/standard/rank/aggr')
  await app.tap('家用电器')
  await app.tap('好评榜')
  await app.seeNot('家用电器热卖榜')
  await app.tap('家用电器好评榜')
  await app.see('按好评率与复购率排名')
  await app.tap('岚电 落地扇')
  await app.seePage('/standard/product/detail')
})

journey('reports that group buying is switched off', async ({ app, mall }) => {
  await app.open('/standard/pinGroup/index/index')
  await app.tap('食品酒饮')
  await app.seeNot('木野 纯棉四件套')
  mall.next('spell/list', { state: 258 })
  await app.tap('首页')
  await app.see('模块暂未开启')
})

journey('filters seckills by the last chosen label, although an earlier response arrives late', async ({ app, mall }) => {
  await app.open('/standard/seckill/seckill')
  await app.see('星曜 100W 充电器')
  mall.next('seckill/goodsList', { late: 500 })
  await app.tap('手机数码')
  await app.tap('家用电器', { now: true })
  await app.see('岚电 落地扇')
  await app.settle()
  await app.seeNot('星曜 100W 充电器')
  await app.seeNot('即将开始')

  mall.next('seckill/getSeckillStage', { drop: true })
  await app.reload()
  await app.see('星曜 100W 充电器')
})

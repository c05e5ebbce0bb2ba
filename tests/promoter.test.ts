import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import { commissionOf } from '../demo/rules/promoters'
import { known } from '../demo/seed/known'
import { PayState } from '../src/api/codes/business'
import type { App } from './support/app'
import { journey } from './support/journey'
import { payElsewhere } from './support/payElsewhere'
import { callsTo } from './support/records'
import { askCode, signIn } from './support/signIn'

const promoter = 8

/** Path and query of the link that was last shared to WeChat. */
const sharedPage = async (app: App) => {
  const { href } = await app.phone(({ shares }) => shares.at(-1)!)
  const { pathname, search } = new URL(href!)
  return pathname + search
}
/** Taps on the button by its role, because the page's title has the same text. */
const apply = async (app: App) => {
  await app.settle()
  await app.page.getByRole('button', { name: '立即申请' }).tap()
}

journey('a member becomes a promoter by buying the gift pack, and can\'t buy it twice', async ({ app, mall }) => {
  app.expectError(/pay\/doPay/)
  const [member] = mall.members
  const { balance } = member!
  await app.login('member')
  await app.open('/extra/tshou/index/index')
  await app.tap('个人中心')
  await app.tap('推手订单')
  await app.see('无权查看')
  await app.tap('购买礼包')
  await app.tap('前往购买')
  await app.type('请输入支付密码', password)
  // The payment succeeds, but its response is lost.
  mall.next('pay/doPay', { drop: true })
  await app.tap('立即支付')
  await app.see('支付成功!')
  await app.seePage('/extra/tshou/user/user')
  await app.see('青铜推手')
  expect(member!.balance).toBeCloseTo(balance - 99)
  expect(mall.requests.filter(({ path }) => path.endsWith('spreader/pay/doPay'))).toHaveLength(1)
  // The previous pages don't sell the gift pack again.
  await app.back()
  await app.seePage('/extra/tshou/tsGift/tsGift')
  app.toasts.length = 0
  await app.tap('前往购买')
  await app.seePage('/extra/tshou/user/user')
  expect(app.toasts).not.toContain('支付成功!')
  await app.back()
  await app.back()
  await app.tap('推手订单')
  await app.seePage('/extra/tshou/user/order')
})

journey('buys the gift pack with a new payment after the server has closed the failed one', async ({ app, mall }) => {
  const payByBalance = async () => {
    await app.open('/extra/tshou/tsGift/giftPay')
    await app.type('请输入支付密码', password)
    await app.tap('立即支付')
  }
  await app.login('member')
  await app.open('/extra/tshou/tsGift/giftPay')
  await payElsewhere(app, 'fail')
  await app.see('支付失败，请重试')
  mall.payments.at(-1)!.state = PayState.Failed
  await payByBalance()
  await app.see('订单已关闭，无法支付')
  await payByBalance()
  await app.see('青铜推手')
})

journey('a member applies to become a promoter, and applies again after a refusal', async ({ app, mall, demo }) => {
  mall.promoterProgram = { type: 2, minAmount: 50_000, minNum: 0 }
  await app.login('member')
  await app.open('/extra/tshou/user/user')
  await app.see('达到消费金额成为平台推手')
  mall.promoterProgram.minAmount = 100
  await app.reload()
  mall.next('spreader/addSpreader', { state: 255, msg: '您的账号暂时不能申请' })
  await apply(app)
  await app.see('您的账号暂时不能申请')
  await apply(app)
  await app.see('审核中')
  demo.act('reviewPromoter', { memberId: '1', failReason: '资料不完整' })
  await app.reload()
  await app.see('资料不完整')
  await app.tap('重新申请')
  await apply(app)
  await app.see('审核中')
  demo.act('reviewPromoter', { memberId: '1' })
  await app.reload()
  await app.see('我要推广')
})

journey('shares goods, and lists the member who opens the link as invited', async ({ app, mall, anotherPhone }) => {
  await app.login(`member ${promoter}`)
  await app.open('/extra/tshou/index/index')
  await app.tap('美妆个护')
  await app.tap('赚', { by: '可岚 夜间精华霜' })
  await app.tap('微信好友')
  expect(await app.phone(({ shares }) => shares.at(-1))).toMatchObject({ type: 0, scene: 'WXSceneSession', title: '可岚 夜间精华霜 50g' })
  const link = await sharedPage(app)
  expect(link).toMatch(/^\/standard\/product\/detail\?.*&u=OA==$/)

  const friend = await anotherPhone()
  await friend.open(link)
  await friend.see('可岚 夜间精华霜')
  await friend.login('member 3')
  await friend.open(link)
  await friend.settle()
  expect(mall.invitations[0]).toMatchObject({ inviter: '8', memberName: '苏晴' })

  await app.tap('个人中心')
  await app.tap('我的下级')
  await app.see('当前拥有下级：13')
  await app.see('苏晴')
})

journey('lists a new member who registers with the promoter\'s link', async ({ app, mall, anotherPhone }) => {
  await app.login(`member ${promoter}`)
  await app.open('/extra/tshou/user/promote')
  await app.tap('分享')
  await app.tap('微信好友')
  // The shared link comes with the mall's own picture.
  expect(await app.phone(({ shares }) => shares.at(-1))).toMatchObject({ title: '何川诚挚邀请你一起来做精致分享家', imageUrl: expect.stringMatching(/^blob:/) })

  const friend = await anotherPhone()
  await friend.open(await sharedPage(app))
  await askCode(friend, mall, '13900001234')
  await friend.type('请输入短信验证码', '123456')
  await friend.tap('我已阅读并同意')
  await friend.tap('.login')
  await friend.seePage('/pages/user/user')
  await app.open('/extra/tshou/user/mySub')
  await app.see('139****1234')
})

journey('credits the promoter when a guest logs in at the cart', async ({ app, mall }) => {
  await app.open('/standard/product/detail', { ...known.goods.plain, u: 'OA==' })
  await app.tap('加入购物车')
  await app.tap('加入购物车')
  await app.see('加入购物车成功')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.tap('去登录')
  await signIn(app, mall, 3)
  await app.seePage('/pages/cart/cart')
  expect(mall.invitations[0]).toMatchObject({ inviter: '8', memberName: '苏晴' })
  expect(await app.storage('u')).toBeUndefined()
})

journey('credits the promoter although the connection breaks once', async ({ app, mall }) => {
  app.expectError(/ERR_FAILED/)
  await app.page.route(/editRelation/, (call) => call.abort(), { times: 1 })
  await app.login('member 3')
  await app.open('/standard/product/detail', { ...known.goods.plain, u: 'OA==' })
  await expect.poll(() => mall.invitations[0]).toMatchObject({ inviter: '8', memberName: '苏晴' })
})

journey('credits the promoter although the goods load only at the second attempt', async ({ app, mall }) => {
  app.expectError(/ERR_FAILED/)
  const lost = /goods\/details|editRelation/
  await app.page.route(lost, (call) => call.abort())
  await app.login('member 3')
  await app.open('/standard/product/detail', { ...known.goods.plain, u: 'OA==' })
  await app.see('商品加载失败')
  await app.page.unroute(lost)
  await app.tap('重新加载')
  await app.see('立即购买')
  await expect.poll(() => mall.invitations[0]).toMatchObject({ inviter: '8', memberName: '苏晴' })
})

journey('credits the promoter when a member whose login has ended logs in later', async ({ app, mall, demo }) => {
  await app.login('member 3')
  await demo.act('endSession', { memberId: '3' })
  await app.open('/standard/product/detail', { ...known.goods.plain, u: 'OA==' })
  await app.seePage('/pages/public/login')
  await app.back()
  await app.seePage('/standard/product/detail')
  await app.open('/pages/user/user')
  await app.tap('登录')
  await signIn(app, mall, 3)
  await app.seePage('/pages/user/user')
  expect(mall.invitations[0]).toMatchObject({ inviter: '8', memberName: '苏晴' })
})

journey('credits the promoter when invited people have an account, or log in by SMS', async ({ app, mall, anotherPhone }) => {
  const invitation = '/pages/public/register?u=OA=='
  await app.open(invitation)
  await app.tap('去登录')
  await app.tap('验证码登录')
  await askCode(app, mall, '13900001234')
  await app.type('请输入短信验证码', '123456')
  await app.tap('我已阅读并同意')
  await app.tap('.login')
  await app.seePage('/pages/user/user')
  expect(mall.invitations[0]).toMatchObject({ inviter: '8', memberMobile: '139****1234' })

  const friend = await anotherPhone()
  await friend.login('member 3')
  await friend.open(invitation)
  expect(mall.invitations[0]).toMatchObject({ inviter: '8', memberName: '苏晴' })
})

journey('shares the chosen spec, saves its poster, and buys it', async ({ app, mall }) => {
  await app.login(`member ${promoter}`)
  await app.open('/extra/tshou/goods/detail', known.goods.withTwoSpecs)
  await app.tap('已选')
  await app.tap('增加')
  await app.tap('黑色')
  await app.see('已选规格： 黑色 M')
  await app.tap('分享赚¥')
  await app.tap('微信朋友圈')
  // The link of the product chosen last, with the promoter's key.
  expect(await sharedPage(app)).toMatch(/productId=200204.*&u=OA==$/)

  await app.tap('关闭')
  await app.tap('分享赚')
  const { image } = mall.goods.find(({ goodsId }) => goodsId === known.goods.withTwoSpecs.goodsId)!.specs[0]!.values.find(({ specValue }) => specValue === '黑色')!
  const drawn = app.page.waitForRequest((request) => request.resourceType() === 'xhr' && request.url().includes('/images/'))
  await app.tap('生成海报')
  expect(decodeURI((await drawn).url())).toContain(image)
  await app.page.locator('[role=dialog] img[src^="blob:"]').waitFor()
  const download = app.page.waitForEvent('download')
  await app.tap('保存海报')
  await download
  await app.see('保存成功')
  await app.tap('关闭')

  // Switching to another app doesn't count as sharing.
  await app.turnAway()
  await app.settle()
  const shares = () => callsTo(mall, 'spreaderShare/addRecord').length
  expect(shares()).toBe(1)

  await app.tap('立即购买')
  await app.tap('立即购买')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('黑色 M')
  await app.back()
  await app.seePage('/extra/tshou/goods/detail')
  await app.see('黑色 M')
  await expect.poll(shares).toBe(2)
})

journey('lets a promoter buy goods that a nearby store delivers', async ({ app }) => {
  await app.login('member')
  await app.open('/extra/tshou/goods/detail', known.goods.sameCityPlain)
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('送达时间')
})

journey('sells a super member goods in a seckill at its price, and group-buying goods without a team', async ({ app, mall }) => {
  mall.goods.find(({ goodsId }) => goodsId === known.goods.seckillRunning.goodsId)!.products[0]!.superPrice = 189
  await app.login('member 3')
  await app.open('/extra/tshou/goods/detail', known.goods.seckillRunning)
  await app.see('¥ 99.00')
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.back()
  await app.tap('立即购买')
  await app.settle()
  mall.activities = mall.activities.filter(({ goodsId }) => goodsId !== known.goods.seckillRunning.goodsId)
  await app.tap('立即购买', { by: '购买数量' })
  await app.tap('返回', { by: '最新价格' })
  await app.seeNot('¥ 99.00')

  await app.open('/extra/tshou/goods/detail', known.goods.groupRunning)
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  for (const step of ['check', 'confirm', 'submit']) expect(callsTo(mall, `orderOperate/${step}`).at(-1)!.data).toMatchObject({ isAloneBuy: 'true' })
})

journey('keeps the chosen spec when responses arrive late or contain no product', async ({ app, mall }) => {
  const { products: [small, large] } = mall.goods.find(({ goodsName }) => goodsName === '谷雨里 每日坚果礼盒')!
  await app.login(`member ${promoter}`)
  mall.next('spreaderGoods/detail', { late: 1500 })
  await app.page.goto(`/extra/tshou/goods/detail?productId=${small.productId}`)
  await app.tap('已选', { now: true })
  await app.tap('500克', { now: true })
  await app.see('已选规格： 500克')
  await app.settle()
  await app.see(`${large!.price}.00`)
  await app.see(`分享赚¥${commissionOf(large!)}`)

  // After the checkout, the page loads the goods again. The response arrives after the buyer has chosen another spec.
  await app.tap('立即购买')
  await app.seePage('/subcontracting/order/confirmOrder')
  mall.next('goods/details2', { late: 2500 })
  await app.back()
  await app.tap('已选', { now: true })
  await app.tap('250克', { now: true })
  await app.settle()
  await app.see('已选规格： 250克')
  await app.tap('500克')
  await app.see('已选规格： 500克')

  // The response has the specs, but no product for the chosen value.
  await app.page.route(/goods\/productInfo/, async (route) => {
    const answer = await (await route.fetch()).json() as { data: { specs: unknown } }
    await route.fulfill({ json: { ...answer, data: { specs: answer.data.specs } } })
  })
  await app.tap('250克')
  await app.see('已选规格： 500克')
  await app.tap('立即购买')
  await app.see('请选择')
})

journey('adds goods to the promoter\'s shop, removes one, and shares the shop with a visitor', async ({ app, mall, anotherPhone }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const shop = mall.promoters.find(({ memberId }) => memberId === promoter)!
  const before = [...shop.productIds]
  await app.login(`member ${promoter}`)
  await app.open('/extra/tshou/mShop/mShop')
  await app.see('店内商品：6')
  await app.tap('添加商品')
  await app.tap('家居家纺')
  await app.tap('批量操作')
  await app.tap('加入我的小店')
  await app.see('请选择商品')
  await app.tap('一手可握')
  await app.seePage('/extra/tshou/goods/detail')
  await app.back()
  await app.tap('[aria-label^="青屿 白瓷盖碗"]')
  await app.tap('[aria-label^="木野 三人位皮沙发"]')
  await app.see('共2件商品')
  await app.tap('加入我的小店')
  await app.see('已加入小店')
  expect(shop.productIds).toHaveLength(before.length + 2)

  await app.back()
  await app.see('店内商品：8')
  await app.sweep('木野 三人位皮沙发')
  // The response is lost. The app loads the shop again to see whether the goods was removed.
  mall.next('spreaderStore/update', { drop: true })
  await app.tap('删除')
  await app.see('店内商品：7')
  await app.seeNot('木野 三人位皮沙发')
  expect(shop.productIds).toHaveLength(before.length + 1)

  await app.tap('分享')
  await app.tap('微信好友')
  const visitor = await anotherPhone()
  await visitor.open(await sharedPage(app))
  await visitor.see('店内商品：7')
  // The promoter's key is stored for the visitor's login or registration, even if the visitor buys none of these goods.
  expect(await visitor.storage('u')).toBe('OA==')
  await visitor.tap('青屿 白瓷盖碗')
  await visitor.seePage('/standard/product/detail')
})

journey('shares the promoter\'s shop although the link of some goods is still loading', async ({ app, mall }) => {
  await app.login(`member ${promoter}`)
  await app.open('/extra/tshou/mShop/mShop')
  mall.next('spreaderGoods/share', { late: 2000 })
  await app.tap('赚')
  await app.tap('关闭', { now: true })
  await app.tap('分享', { now: true })
  await app.settle()
  await app.tap('微信好友')
  expect(await sharedPage(app)).toContain('/extra/tshou/mShop/shareShop')
})

journey('filters earnings by date, and orders by state', async ({ app, mall }) => {
  await app.login(`member ${promoter}`)
  await app.open('/extra/tshou/commission/commission')
  await app.tap('自定义')
  await app.tap('开始日期')
  await app.tap('确认')
  await app.tap('截止日期')
  await app.tap('确认')
  await app.settle()
  const asked = mall.requests.filter(({ path }) => path.endsWith('spreaderOrderInfo/list'))
  expect(asked).toHaveLength(2)
  expect(asked[1]!.data).toEqual({ current: '1', startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/), endTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 23:59:59$/) })

  await app.open('/extra/tshou/user/order')
  await app.tap('结算')
  const { orderSn } = mall.promoterOrders.find(({ state }) => state === 3)!
  await app.see(orderSn)
  await app.seeNot(mall.promoterOrders.find(({ state }) => state === 1)!.orderSn)
})

journey('a guest logs in for the search, and finds the word in the search history', async ({ app, mall }) => {
  await app.open('/extra/tshou/search/search')
  await signIn(app, mall, promoter)
  await app.seePage('/extra/tshou/search/search')
  await app.type('请输入关键字', '蓝牙')
  await app.page.keyboard.press('Enter')
  await app.seePage('/extra/tshou/goods/list')
  await app.see('鲸语 Free 真无线蓝牙耳机')
  await app.tap('蓝牙')
  await app.tap('清空')
  await app.see('搜索历史')
  await app.tap('蓝牙')
  await app.seePage('/extra/tshou/goods/list')
})

journey('adds one piece to the cart per tap, and opens the links on the promoters\' home page', async ({ app, mall }) => {
  await app.login(`member ${promoter}`)
  await app.open('/extra/tshou/index/index')
  const count = () => mall.cartLines.filter(({ memberId }) => memberId === promoter).reduce((sum, { buyNum }) => sum + buyNum, 0)
  const before = count()
  const button = app.page.getByLabel('加入购物车').first()
  mall.next('cart/add', { late: 400 })
  await button.click()
  await button.click()
  await app.settle()
  expect(count()).toBe(before + 2)

  await app.tap('茶饮')
  await app.seePage('/extra/tshou/goods/list')
  await app.see('谷雨里')
  await app.tap('价格', { times: 2 })
  await expect.poll(() => callsTo(mall, 'spreaderGoods/searchList').slice(-2).map(({ data }) => data.sort)).toEqual(['3', '2'])
  await app.back()
  // An article opens on its own page: the video player couldn't show its text.
  await app.tap('种草笔记')
  await app.tap(mall.works.find(({ videoId }) => videoId === known.works.articleOfOthers)!.videoName)
  await app.seePage('/extra/graphic/graphicDetail')
  await app.see('文中商品')
  await app.back()
  // A label replaces the content of the home page.
  await app.tap('数码')
  await app.see('赚 ¥')
  await app.seeNot('今日高佣')
  await app.tap('首页')
  await app.see('今日高佣')
})

import { expect } from 'vitest'
import { journey } from './support/journey'
import { callsTo } from './support/records'
import { signIn } from './support/signIn'

journey('checks in for points once a day, with a bonus on the seventh day in a row', async ({ app, mall }) => {
  const member = mall.members.find(({ memberId }) => memberId === 4)!
  const before = member.integral
  await app.login('member 4')
  await app.open('/standard/signIn/signIn')
  await app.tap('立即签到', { times: 8 })
  await app.see('今日已签到')
  await app.see(String(before + 60))
  await app.see('获得积分奖励50')
  expect(member.integral).toBe(before + 60)
  expect(callsTo(mall, 'activity/doSign')).toHaveLength(1)

  // The user leaves the page open, and returns to the app the next day.
  mall.clock.advance(24 * 3_600_000)
  await app.turnAway()
  await app.see('立即签到')
})

journey('reports that the daily check-in has ended or is unavailable', async ({ app, mall }) => {
  mall.signActivity!.days = 2
  await app.login('member 4')
  await app.open('/standard/signIn/signIn')
  await app.see('本轮签到已结束')
  mall.signActivity = undefined
  await app.reload()
  await app.see('签到活动不可用')
})

journey('deletes one entry of the browsing history, then all of them', async ({ app, mall }) => {
  const own = () => mall.looks.filter(({ memberId }) => memberId === 1)
  const nameOf = (index: number) => mall.goods.find(({ products }) => products.some(({ productId }) => productId === own()[index]!.productId))!.goodsName
  const [first, eleventh] = [nameOf(0), nameOf(10)]
  await app.login('member')
  await app.open('/standard/member/history')
  await app.sweep(first)
  await app.tap('删除')
  await app.seeNot(first)
  expect(own()).toHaveLength(23)
  // The first goods of the second page have moved up to the first page, and must not be missing.
  await app.see(eleventh)

  await app.tap('清空')
  await app.tap('确定')
  await app.see('暂无浏览的足迹哦')
  expect(own()).toEqual([])
})

journey('shares one favourite and removes another', async ({ app, mall }) => {
  const [goods, other] = mall.followedGoods.map(({ id }) => mall.goods.find(({ products }) => products[0].productId === id)!)
  await app.login('member')
  await app.open('/standard/member/collect')
  await app.sweep(goods!.goodsName)
  await app.tap('分享')
  await app.tap('微信好友')
  await app.seeNot('微信好友')
  expect(await app.phone(({ shares }) => shares.at(-1))).toMatchObject({ title: goods!.goodsName })
  await app.sweep(other!.goodsName)
  await app.tap('删除')
  await app.seeNot(other!.goodsName)
  expect(mall.followedGoods.map(({ id }) => id)).not.toContain(other!.products[0].productId)
})

journey('lists earned and spent points', async ({ app, mall }) => {
  mall.pointsLog.push({ memberId: 1, value: -30, typeDesc: '积分抵扣', description: '下单抵扣', time: mall.clock.now() })
  await app.login('member')
  await app.open('/pages/user/myIntegral')
  await app.see('+68')
  await app.tap('支出')
  await app.see('-30')
  await app.seeNot('每日签到')
  mall.pointsLog = []
  await app.tap('收入')
  await app.see('暂无数据')
})

journey('fills in the address form from a pasted text, and saves it', async ({ app, mall }) => {
  await app.login('member 2')
  await app.open('/pages/address/operate', { type: 'add' })
  await app.type('粘贴收货人、手机号和完整地址', '收货人：陈小满，手机号：139 1234 5678，所在地区：浙江省杭州市西湖区，详细地址：阳光小区8号楼808')
  await app.tap('识别')
  await app.see('阳光小区-8号楼')
  await app.tap('提交')
  await app.settle()
  expect(mall.addresses.filter(({ memberId }) => memberId === 2)).toMatchObject([
    { memberName: '陈小满', telMobile: '13912345678', addressAll: '阳光小区-8号楼', detailAddress: '808', districtCode: expect.stringMatching(/^3301/) },
  ])
})

journey('a guest scans a computer\'s QR code, logs in, and confirms the computer\'s login', async ({ app, mall, demo }) => {
  await app.open()
  await app.phone((phone) => void (phone.nextScan = 'a1B2-c3D4'))
  await app.tap('扫一扫')
  await app.tap('确认登录电脑端')
  await signIn(app, mall, 2)
  await app.seePage('/pages/public/codeLogin')
  expect(mall.computerLogins.size).toBe(0)
  // By now the login has to be renewed, and the request has to contain the new refresh token.
  demo.act('advance', { minutes: '65' })
  await app.page.clock.setSystemTime(new Date(mall.clock.now()))
  await app.tap('确认登录电脑端')
  await app.seePage('/pages/index/index')
  expect([...mall.computerLogins]).toEqual([['a1B2-c3D4', 2]])
})

journey('opens the mall from a store\'s promotion once the user follows the mall\'s official account', async ({ app, demo }) => {
  await app.open('/pages/user/followTransfer', { scene: 'storeId%3D1002%26shopType%3D1' })
  await app.seePage('/pages/user/articlePromotion')
  await app.back()
  await app.tap('打开小程序')
  await app.see('请先关注公众号')
  await demo.act('followAccount')
  await app.tap('打开小程序')
  await app.seePage('/pages/index/index')
  expect(await app.storage('storeId')).toBe('1002')
})

journey('a merchant requests a callback', async ({ app }) => {
  await app.open('/subcontracting/invoice/merchant')
  await app.tap('提交申请')
  await app.see('请选择用户姓名')
  await app.type('请输入用户姓名', '王掌柜')
  await app.type('请输入联系电话', '0571-88886666')
  await app.tap('提交申请')
  await app.see('我们会尽快与您联系')
  await app.seeNot('王掌柜')
})

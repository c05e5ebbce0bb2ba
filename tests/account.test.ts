import { expect } from 'vitest'
import { captchaText } from '../demo/areas/codes'
import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import type { App } from './app'
import { journey } from './journey'

const calls = (mall: Mall, path: string) => mall.requests.filter((request) => request.path.endsWith(path)).length

/** Reads the picture that was asked for last. */
const typeCaptcha = async (app: App, mall: Mall) => {
  await app.settle()
  await app.type('请输入图形验证码', captchaText(mall))
}

/** Fills in number and captcha, and has a code sent. */
const askCode = async (app: App, mall: Mall, mobile: string) => {
  await app.type('请输入手机号', mobile)
  await typeCaptcha(app, mall)
  await app.tap('获取验证码')
}

journey('a new customer registers on the way to the checkout and keeps the cart', async ({ app, mall }) => {
  await app.open('/standard/product/detail', known.goods.plain)
  await app.tap('加入购物车')
  await app.tap('加入购物车')
  await app.see('加入购物车成功')
  await app.open('/pages/cart/cart')
  await app.tap('结算')
  await app.tap('去登录')
  await app.tap('用户注册')

  await app.type('请输入手机号', '13900001234')
  await app.tap('获取验证码')
  await app.see('请输入图形验证码!')
  await askCode(app, mall, '13900001234')
  await app.see('s后重新获取')
  await app.type('请输入短信验证码', '123456')
  await app.tap('.login')
  await app.see('请同意用户注册协议及隐私政策!')
  await app.tap('我已阅读并同意')
  await app.tap('.login')

  await app.seePage('/pages/cart/cart')
  await app.tap('结算')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.see('白瓷盖碗')
  const member = mall.members.find(({ memberMobile }) => memberMobile === '13900001234')!
  expect(mall.cartLines.filter(({ memberId }) => memberId === member.memberId)).toMatchObject([{ buyNum: 1 }])
  expect(await app.storage('cart_list')).toBeUndefined()
})

journey('a wrong code signs nobody in, the right one does, and one code is sent however often it is asked for', async ({ app, mall }) => {
  await app.open('/pages/user/user')
  await app.tap('登录')
  await app.tap('验证码登录')
  await app.type('请输入手机号', '12345')
  await app.tap('获取验证码')
  await app.see('请输入正确的手机号!')
  await askCode(app, mall, '13800000001')
  await app.see('验证码已发送')
  await app.tap('后重新获取')
  expect(calls(mall, 'commons/smsCode')).toBe(1)

  await app.tap('我已阅读并同意')
  await app.type('请输入短信验证码', '000000')
  await app.tap('.login')
  await app.see('短信验证码错误')
  await typeCaptcha(app, mall)
  await app.type('请输入短信验证码', '123456')
  await app.tap('.login')
  await app.seePage('/pages/user/user')
  await app.see('lumenda1')
})

journey('who forgot the password sets a new one and signs in with it', async ({ app, mall }) => {
  await app.open('/pages/user/user')
  await app.tap('登录')
  await app.tap('忘记密码')
  await askCode(app, mall, '13800000002')
  await app.type('请输入短信验证码', '123456')
  await app.type('请设置6～20位英文、数字或符号的密码', 'short')
  await app.tap('.login')
  await app.see('密码最少6位哦～')
  await app.type('请设置6～20位英文、数字或符号的密码', 'new-pass?')
  await app.tap('.login')
  await app.see('密码重置成功')
  await app.seePage('/pages/public/login')

  await app.type('请输入账号/手机号', '13800000002')
  await app.type('请输入密码', 'new-pass?')
  await app.tap('图形验证码')
  await typeCaptcha(app, mall)
  await app.tap('我已阅读并同意')
  await app.tap('.login')
  await app.see('lumenda2')
})

journey('who agrees in WeChat is signed in; who doesn\'t may try again', async ({ app }) => {
  await app.open('/pages/user/user')
  await app.tap('登录')
  await app.tap('我已阅读并同意')
  await app.phone((phone) => void (phone.weChatCode = ''))
  await app.tap('微信登录')
  await app.see('微信授权参数缺失')
  await app.phone((phone) => void (phone.weChatCode = 'linxiao'))
  await app.tap('微信登录')
  await app.seePage('/pages/user/user')
  await app.see('lumenda1')
})

journey('a phone is bound to an account that has none; a number that belongs to somebody is told', async ({ app, mall }) => {
  await app.open('/pages/public/login')
  await app.type('请输入账号/手机号', 'needs_phone')
  await app.type('请输入密码', 'demo1234')
  await typeCaptcha(app, mall)
  await app.tap('我已阅读并同意')
  await app.tap('.login')
  await app.see('请绑定手机号')
  await app.seePage('/pages/public/bindMobile')

  const bind = async (mobile: string) => {
    await askCode(app, mall, mobile)
    await app.type('请输入短信验证码', '123456')
    await app.tap('确认绑定')
  }
  await bind('13800000001')
  await app.see('该手机号已绑定其他账号')
  await app.tap('返回上一页')
  await app.tap('.login')
  await app.seePage('/pages/public/bindMobile')
  await bind('13900005555')
  await app.seePage('/pages/user/user')
  expect(mall.members.find(({ memberId }) => memberId === 5)?.memberMobile).toBe('13900005555')
})

journey('a guest finds the services and is asked to log in for what is a member\'s own', async ({ app }) => {
  await app.open('/pages/user/user')
  await app.see('立即开通')
  await app.seeNot('我的作品')
  await app.seeNot('我要开店')
  await app.tap('全部')
  await app.see('请登录')
  await app.tap('取消')
  await app.tap('头像')
  await app.seePage('/pages/public/login')
})

journey('the orders\' counters follow what happens elsewhere', async ({ app, mall, demo }) => {
  const count = (name: string) => mall.memberFigures[name]!(mall.members[0]!)
  const [toPay, toDeliver] = [Number(count('toPaidOrder')), Number(count('toDeliverOrder'))]
  await app.login('member')
  await app.open('/pages/user/user')
  await app.see(`${toPay} 待付款`)
  await app.tap('待付款')
  await app.seePage('/subcontracting/order/list')
  await demo.act('paid', { paySn: mall.orders.find(({ orderSn }) => orderSn === known.orders.toPay)!.paySn })
  await app.back()
  await app.see(`${toPay - 1} 待付款`)
  await app.see(`${toDeliver + 1} 待发货`)
})

journey('after a logout nothing of the former member shows', async ({ app, demo }) => {
  await app.login('member 11')
  await app.open('/pages/user/user')
  await app.see('星曜')
  await app.tap('切换身份')
  await app.seePage('/vendor/switch/index')
  await app.back()
  await app.see('我的作品')
  await demo.act('endSession', { memberId: '11' })
  await app.tap('首页')
  await app.seePage('/pages/public/login')
  await app.back()
  await app.tap('我的')
  await app.seePage('/pages/user/user')
  await app.see('登录')
  for (const trace of ['星曜', '我的作品', '签到中心', '我要开店', '成长值']) await app.seeNot(trace)
  expect(await app.page.getByLabel('切换身份').count()).toBe(0)
})

journey('the sign-in is offered once a day; who knows the spot joins the activity at the shop', async ({ app }) => {
  await app.login('member 4')
  await app.open('/pages/user/user')
  await app.tap('关闭')
  await app.reload()
  await app.see('签到中心')
  expect(await app.page.getByAltText('去签到').count()).toBe(0)
  for (let taps = 0; taps < 3; taps++) await app.tap('.spot')
  await app.tap('[src*=huodong]')
})

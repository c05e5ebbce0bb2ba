import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import type { App } from './app'
import { journey } from './journey'
import { callsTo, orderOf, picture } from './records'
import { bindPhone } from './signIn'

const member = (mall: Mall, id: number) => mall.members.find(({ memberId }) => memberId === id)!

const proveByCode = async (app: App, code = '123456') => {
  await app.tap('获取验证码')
  await app.see('验证码已发送')
  await app.type('验证码', code)
}

journey('sets a first pay password on the way to the payment, and pays with it', async ({ app, mall }) => {
  const order = orderOf(mall, 'toPay')
  member(mall, 2).balance = 9999
  await app.login('member 2')
  await app.open('/subcontracting/order/pay', { paySn: order.paySn })
  await app.tap('立即设置')
  await app.seePage('/pages/account/managePwd')
  await app.see('138****0002')

  await proveByCode(app)
  await app.type('建议6～20位', 'my pay_1')
  await app.tap('确定')
  await app.see('密码中不可以有空格哦～')
  await app.type('建议6～20位', 'my_pay_1')
  await app.tap('确定')
  await app.see('请输入确认密码')
  await app.type('再次确认密码', 'my_pay_2')
  await app.tap('确定')
  await app.see('密码确认不一致')
  expect(callsTo(mall, 'addPayPwd')).toHaveLength(0)
  await app.type('再次确认密码', 'my_pay_1')
  await app.tap('确定')

  await app.seePage('/subcontracting/order/pay')
  await app.type('请输入支付密码', 'my_pay_1')
  await app.tap('立即支付')
  await app.seePage('/subcontracting/order/tradeSuccess')
  expect(order.state).toBe(20)
  expect(JSON.stringify(callsTo(mall, 'addPayPwd'))).not.toContain('my_pay_1')
})

journey('changes the phone number, and takes one over from another account only when asked', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/pages/account/account')
  await app.tap('修改手机号')
  await app.see('身份验证')
  await proveByCode(app, '000000')
  await app.tap('确定')
  await app.see('短信验证码错误')
  await app.type('请输入短信验证码', '123456')
  await app.tap('确定')

  await app.type('请输入新手机号', '13800000003')
  await proveByCode(app)
  await app.tap('确定')
  await app.see('已绑定其他账号')
  expect(member(mall, 1).memberMobile).toBe('13800000001')
  await app.tap('确定', { by: '温馨提示' })
  await app.see('绑定成功')
  await app.seePage('/pages/account/account')
  await app.see('138****0003')
  expect(member(mall, 3).memberMobile).toBe('')
})

journey('who has no phone binds one before anything else, then a first e-mail address', async ({ app, mall }) => {
  await app.login('member 6')
  await app.open('/pages/account/account')
  await app.see('尚未绑定手机号')
  await app.tap('绑定电子邮箱')
  await app.see('请先进行手机号绑定')
  await app.tap('前往绑定')
  await bindPhone(app, mall, '13900006666')

  await app.seePage('/pages/account/account')
  await app.seeNot('尚未绑定手机号')
  await app.see('139****6666')
  await app.tap('绑定电子邮箱')
  await app.type('请输入邮箱', 'xiaoye@mail.com')
  await proveByCode(app, '1234')
  await app.tap('确定')
  await app.see('绑定成功')
  await app.seePage('/pages/account/account')
  await app.see('xiaoye@mail.com')
})

journey('cancels the account, and nothing leads back into it', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/pages/account/account')
  mall.next('login/remove', { state: 255, msg: '还有未完成的订单' })
  await app.tap('注销账号')
  await app.tap('确定')
  await app.see('还有未完成的订单')
  await app.tap('注销账号')
  await app.tap('确定')
  await app.see('注销成功')
  expect(member(mall, 1)).toBeUndefined()
  await app.back()
  await app.seePage('/pages/public/login')
  expect(await app.storage('userInfo')).toBeUndefined()
  await app.back()
  await app.seePage('/pages/index/index')
})

journey('changes the profile: a nickname with signs of its own, an avatar, gender and birthday', async ({ app, mall }) => {
  const nickname = () => member(mall, 1).memberNickName
  await app.login('member')
  await app.open('/pages/user/user')
  await app.tap('设置')
  await app.tap('个人信息')
  for (const name of ['100%', '50%25 & 你']) {
    await app.tap('昵称')
    await app.type('这么好的你', name)
    await app.tap('保存')
    await app.seePage('/pages/user/info')
    await app.see(name)
    expect(nickname()).toBe(name)
  }
  await app.tap('昵称')
  await app.see('50%25 & 你')
  await app.back()

  await app.tap('性别')
  await app.tap('确认')
  expect(callsTo(mall, 'updateInfo')).toHaveLength(2)
  await app.tap('生日')
  await app.tap('确认')
  await app.see('保存成功')

  const choose = (size: number) => app.pick(['修改会员头像', '从相册选择'], Buffer.concat([picture, Buffer.alloc(size - picture.length)]))
  await choose(4 * 1024 * 1024 + 1)
  await app.see('超出了图片大小限制4M')
  await choose(4 * 1024 * 1024)
  await app.see('保存成功')
  expect(member(mall, 1).memberAvatar).toMatch(/^\/uploads\//)
  await app.back()
  await app.back()
  await app.seePage('/pages/user/user')
  expect(await app.page.locator('img[src*="/uploads/"]').count()).toBeGreaterThan(0)
})

journey('logs out, and nothing of the former member shows', async ({ app, mall }) => {
  await app.login('member 11')
  await app.open('/pages/user/user')
  await app.see('星曜')
  await app.tap('设置')
  await app.tap('退出登录')
  await app.tap('取消')
  mall.next('oauth/logout', { state: 255 })
  await app.tap('退出登录')
  await app.tap('确定')
  await app.seePage('/pages/public/login')
  for (const key of ['userInfo', 'userCenterData']) expect(await app.storage(key)).toBeUndefined()
  await app.back()
  await app.seePage('/pages/user/user')
  await app.see('登录')
  await app.seeNot('星曜')
})

journey('empties the cache', async ({ app }) => {
  await app.login('member')
  await app.open('/subcontracting/set/set')
  await app.see('0B')
  await app.page.evaluate(async () => {
    const { Filesystem } = (globalThis as unknown as { Capacitor: { Plugins: typeof import('@capacitor/filesystem') } }).Capacitor.Plugins
    await Filesystem.writeFile({ path: 'pictures/a/b.txt', data: 'x'.repeat(1536), directory: 'CACHE' as never, encoding: 'utf8' as never, recursive: true })
  })
  await app.reload()
  await app.see('1.50KB')
  await app.tap('清除缓存')
  await app.tap('确定')
  await app.see('缓存清理完成')
  await app.see('0B')
})

journey('gives WeChat up once there is a phone to sign in with, and binds it again', async ({ app, mall }) => {
  await app.login('member 6')
  await app.open('/subcontracting/set/thirdPartyAuthorization')
  await app.tap('解除绑定')
  await app.tap('绑定手机号')
  await bindPhone(app, mall, '13900006666')
  await app.seePage('/subcontracting/set/thirdPartyAuthorization')
  await app.tap('解除绑定')
  await app.tap('确认解绑')
  await app.see('解绑成功')
  expect(member(mall, 6).wechat).toBeUndefined()

  await app.phone((phone) => void (phone.weChatCode = ''))
  await app.tap('立即绑定')
  await app.see('微信授权参数缺失')
  await app.phone((phone) => void (phone.weChatCode = 'no-phone-7'))
  await app.tap('立即绑定')
  await app.see('绑定成功')
  await app.see('解除绑定')
  expect(member(mall, 6).wechat).toBe('no-phone')
})

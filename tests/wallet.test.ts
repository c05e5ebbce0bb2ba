import { expect } from 'vitest'
import { password } from '../demo/areas/accounts'
import { journey } from './support/journey'
import { callsTo } from './support/records'

journey('recharges once after lost responses and a cancelled payment', async ({ app, mall }) => {
  const member = mall.members[0]!
  const [before, known] = [member.balance, mall.recharges.length]
  app.expectError(/balanceRecharge\/recharge/)
  await app.login('member')
  await app.open('/pages/balance/balance')
  await app.tap('充值')
  await app.tap('确认充值')
  await app.see('请设置充值金额')

  await app.type('请输入金额', '188.889')
  await app.tap('充值金额')
  await app.see('188.88')
  mall.next('balanceRecharge/recharge', { drop: true })
  await app.tap('确认充值')
  await app.see('网络异常，请稍后重试')
  // The request that looks for an existing order fails, too.
  await app.seeNot('网络异常，请稍后重试')
  mall.next('balanceRecharge/list', { state: 255 })
  await app.tap('确认充值')
  await app.see('网络异常，请稍后重试')
  await app.phone((phone) => void (phone.payResult = 'cancel'))
  await app.tap('确认充值')
  await app.see('已取消支付')
  expect(member.balance).toBe(before)

  await app.phone((phone) => void (phone.payResult = 'pay'))
  await app.tap('确认充值', { times: 3 })
  await app.seePage('/subcontracting/recharge/list')
  await app.see('+188.88')
  expect(mall.recharges).toHaveLength(known + 1)
  expect(member.balance).toBeCloseTo(before + 188.88)

  await app.back()
  await app.seePage('/pages/balance/balance')
  await app.see('9077')
})

journey('finds a recharge that was paid after a reported failure', async ({ app, mall }) => {
  const before = mall.members[0]!.balance
  await app.login('member')
  await app.open('/subcontracting/recharge/list')
  await app.tap('待充值')
  await app.tap('+50')
  await app.tap('继续充值')
  await app.phone((phone) => void (phone.payResult = 'fail'))
  await app.tap('确认充值')
  await app.see('支付失败，请重试')

  // The payment arrives, although the app has reported a failure.
  const payment = mall.recharges.find(({ amount }) => amount === 50)!.payment
  Object.assign(payment, { state: 1, method: 'wx', tradeSn: '4200' })
  payment.onPaid()
  await app.tap('确认充值')
  await app.see('充值成功')
  await app.seePage('/subcontracting/recharge/detail')
  await app.see('交易流水号')
  expect(callsTo(mall, 'rechargeContinue')).toHaveLength(1)
  expect(mall.members[0]!.balance).toBe(before + 50)
  await app.back()
  await app.seePage('/subcontracting/recharge/list')
  // Looks at the current tab only: the recharge is still in the tab with all recharges.
  await expect.poll(() => app.page.locator('.van-swipe-item:not([inert])').innerText()).not.toContain('+50')
})

journey('withdraws once, though the response is lost', async ({ app, mall }) => {
  const member = mall.members[0]!
  const [before, known] = [member.balance, mall.withdrawals.length]
  // The form that sets a password takes 20 characters of a longer one, and so do all others.
  member.payPassword = 'liulinxiaofeng-1990-'
  const typed = `${member.payPassword}0618`
  app.expectError(/applyWithdraw/)
  await app.login('member')
  await app.open('/pages/balance/balance')
  await app.tap('提现')
  await app.tap('确定')
  await app.see('请输入平台支付密码')
  await app.type('请输入平台支付密码', 'wrong')
  await app.tap('确定')
  await app.see('支付密码错误')
  await app.type('请输入平台支付密码', typed)
  await app.tap('确定')
  await app.seePage('/pages/balance/outputDo')

  await app.type('提现金额', '9')
  await app.see('单笔最低提现金额为￥10.00')
  await app.type('提现金额', '67.5')
  await app.tap('申请提现')
  await app.see('请选择提现账号')
  await app.tap('请选择提现账号')
  await app.tap('linxiao@example.com')
  await app.tap('申请提现')
  await app.see('￥66.33')

  // The first request doesn't reach the server. Of the second one, only the response is lost.
  await app.page.route(/applyWithdraw/, (route) => route.abort(), { times: 1 })
  await app.type('请输入平台支付密码', typed)
  await app.tap('确定')
  await app.see('网络异常，请稍后重试')
  expect(mall.withdrawals).toHaveLength(known)
  mall.next('cash/log/applyWithdraw', { drop: true })
  await app.tap('确定', { times: 3 })
  await app.seePage('/pages/balance/outputList')
  await app.see('￥67.00')
  expect(mall.withdrawals).toHaveLength(known + 1)
  expect(member.balance).toBeCloseTo(before - 67)
})

journey('recognises a lost withdrawal among others, also with a wrong clock', async ({ app, mall, demo }) => {
  const amounts = () => mall.withdrawals.map(({ amount }) => amount)
  const known = amounts()
  const apply = async (amount: string) => {
    await app.type('提现金额', amount)
    await app.tap('申请提现')
    await app.type('请输入平台支付密码', password)
    await app.tap('确定')
  }
  const openPage = async () => {
    await app.open('/pages/balance/outputDo')
    await app.tap('请选择提现账号')
    await app.tap('linxiao@example.com')
  }
  app.expectError(/applyWithdraw/, /ERR_FAILED/)
  await app.page.clock.install({ time: Date.now() + 150_000 })
  await app.login('member')
  await openPage()
  for (let list = 0; list < 3; list++) mall.next('cash/log/list', { state: 255 })
  await apply('100')
  await app.hear('提现申请已提交')
  mall.troubles = []

  demo.act('advance', { minutes: '1' })
  await openPage()
  await app.page.route(/applyWithdraw/, (route) => route.abort(), { times: 1 })
  await apply('100')
  await app.see('网络异常，请稍后重试')
  expect(amounts()).toEqual([100, ...known])

  // This request reaches the server, but its response is lost and the records can't be loaded.
  await app.page.route(/applyWithdraw/, async (route) => {
    await route.fetch()
    mall.next('cash/log/list', { state: 255 })
    await route.abort()
  }, { times: 1 })
  await app.tap('确定')
  await expect.poll(amounts).toEqual([100, 100, ...known])
  await app.settle()
  await app.tap('关闭')
  await apply('200')
  await app.hear('￥100 提交成功')
  await app.seePage('/pages/balance/outputList')
  expect(amounts()).toEqual([100, 100, ...known])
})

journey('shows the current balance, and finds a withdrawal after a restart abroad', async ({ app, mall }) => {
  const known = mall.withdrawals.length
  const confirm = async () => {
    await app.tap('申请提现')
    await app.type('请输入平台支付密码', password)
    await app.tap('确定')
  }
  await app.login('member')
  await app.open('/pages/balance/outputDo')
  await app.tap('请选择提现账号')
  await app.tap('linxiao@example.com')
  await app.type('提现金额', '5000')
  mall.members[0]!.balance = 100
  await confirm()
  await app.hear('余额不足')
  await app.tap('关闭')
  await app.tap('申请提现')
  await app.see('剩余可提现金额不足')
  await app.type('提现金额', '67')
  await app.see('账户可用余额 ￥100.00')

  mall.next('cash/log/applyWithdraw', { late: 5000 })
  await confirm()
  await expect.poll(() => mall.withdrawals.length).toBe(known + 1)
  await app.reload()
  await app.hear('￥67 提交成功')
  await app.seePage('/pages/balance/outputList')
}, () => ({ timezoneId: 'Asia/Tokyo' }))

journey('adds, edits and deletes withdrawal accounts', async ({ app, mall }) => {
  const mine = () => mall.cashAccounts.filter(({ memberId }) => memberId === 2)
  await app.login('member 2')
  await app.open('/pages/balance/balance')
  await app.tap('提现')
  await app.see('您尚未添加提现账号')
  await app.tap('提现账号')
  await app.see('暂无提现账号～')

  await app.tap('添加账号')
  await app.type('真实姓名：', '陈默')
  mall.next('wechat/getOpenId', { state: 255, msg: '微信授权已失效，请重试' })
  await app.tap('确认添加')
  await app.see('微信授权已失效，请重试')
  await app.tap('确认添加')
  await app.seePage('/pages/balance/account')
  expect(mine()).toMatchObject([{ accountCode: 'WXPAY', accountName: '陈默' }])

  await app.tap('添加账号')
  await app.see('支付宝账号：')
  await app.tap('类型选择：')
  await app.tap('支付宝')
  await app.type('真实姓名：', '陈默')
  await app.tap('确认添加')
  await app.see('请输入支付宝账号')
  await app.type('请输入支付宝账号', 'chenmo ')
  mall.next('cash/add', { twice: true })
  await app.tap('确认添加', { times: 3 })
  await app.seePage('/pages/balance/account')
  await app.seeNot('添加账号')
  expect(mine().map(({ accountNumber }) => accountNumber)).toContain('chenmo')
  expect(mine()).toHaveLength(2)

  await app.tap('更多', { by: 'chenmo' })
  await app.tap('编辑')
  // The kind of an account can't be changed, so the form doesn't offer it.
  await app.see('支付宝账号：')
  expect(await app.page.getByRole('button', { name: '类型选择' }).count()).toBe(0)
  const mail = 'chenmo.1990@students.example.com'
  await app.type('支付宝账号：', mail)
  await app.type('真实姓名：', 'ALEXANDER CHRISTOPHER WONG')
  await app.tap('确认修改')
  await app.seePage('/pages/balance/account')
  await app.see(mail)
  await app.see('ALEXANDER CHRISTOPHER WONG')
  // The phone sends the request twice by itself, and the server refuses the second one.
  mall.next('cash/delete', { twice: true })
  await app.tap('更多', { by: mail })
  await app.tap('删除')
  await app.hear('删除成功')
  await app.seeNot(mail)

  await app.back()
  await app.tap('提现')
  await app.tap('设置密码')
  await app.seePage('/pages/account/managePwd')
})

journey('tells that a corrected account wasn\'t saved if the response for the first version was lost', async ({ app, mall }) => {
  const number = () => mall.cashAccounts.find(({ memberId }) => memberId === 2)?.accountNumber
  app.expectError(/cash\/add/)
  await app.login('member 2')
  await app.open('/pages/balance/add', { type: 'ALIPAY' })
  await app.type('真实姓名：', '陈默')
  await app.type('请输入支付宝账号', '+86 138 0000 0022')
  mall.next('cash/add', { drop: true })
  mall.next('cash/list', { state: 255 })
  await app.tap('确认添加')
  await app.see('网络异常，请稍后重试')
  await app.type('请输入支付宝账号', '138 0000 0002')
  await app.tap('确认添加')
  await app.see('上次提交的内容已生效，之后的修改未提交')
  // Copied numbers contain spaces and the country code, an Alipay account doesn't.
  expect(number()).toBe('13800000022')
})

journey('asks for an Alipay account first if the mall doesn\'t pay to WeChat accounts', async ({ app, mall }) => {
  mall.settings.withdraw_wxpay_is_enable = '0'
  await app.login('member 2')
  await app.open('/pages/balance/account')
  await app.tap('添加账号')
  await app.see('支付宝账号：')
})

journey('offers the payment in a split screen, and hides it only behind the keyboard', async ({ app }) => {
  await app.login('member')
  await app.open('/subcontracting/recharge/recharge')
  await app.page.setViewportSize({ width: 375, height: 400 })
  await app.see('确认充值')
  await app.page.setViewportSize({ width: 375, height: 812 })
  await app.tap('请输入金额')
  await app.page.setViewportSize({ width: 375, height: 400 })
  await app.seeNot('确认充值')
})

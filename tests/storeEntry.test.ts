import { expect } from 'vitest'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo, picture } from './support/records'
import { signIn } from './support/signIn'

const pickPaper = async (app: App, label: string) => {
  await app.pick([label, '从相册选择'], picture)
  await app.settle()
}

journey('a refused company corrects its store application after a new login, is approved and pays', async ({ app, mall, demo }) => {
  await app.login('member 22')
  await app.open('/pages/user/user')
  await app.tap('切换身份')
  await app.tap('切换到店铺管理端')
  await app.see('营业执照照片不清晰')
  await app.tap('重新修改')
  const typed = { companyName: '杭州市西湖区新铺商贸有限责任公司文三路分公司', contactPhone: '0571-88001234-801' }
  await app.type('请输入公司名称', typed.companyName)
  await app.type('请输入联系人电话', typed.contactPhone)
  await app.tap('下一步')
  await demo.act('advance', { minutes: '125' })
  await app.page.clock.setSystemTime(new Date(mall.clock.now()))
  const papers = app.page.locator('[data-page]:not([inert]) section button img')
  const before = await papers.first().getAttribute('src')
  await pickPaper(app, '营业执照')
  const chosen = await papers.first().getAttribute('src')
  expect(chosen).not.toBe(before)
  // The session ends with this upload. After the new login, the chosen pictures are still there.
  app.page.once('filechooser', () => void demo.act('endSession', { memberId: '22' }))
  await pickPaper(app, '[aria-label=补充认证一]')
  await signIn(app, mall, 22)
  await app.tap('切换到店铺管理端')
  await app.see('补充认证信息')
  expect(await papers.first().getAttribute('src')).toBe(chosen)
  await app.tap('下一步')
  await app.tap('下一步')
  await app.type('请输入店铺名称', '新铺')
  await app.tap('店铺等级')
  await app.tap('银牌店铺')
  await app.tap('确定')
  mall.next('apply/saveApply', { twice: true })
  await app.tap('提交')
  await app.see('您的申请已提交，请等待审核')
  // Going back and tapping on "提交" again doesn't send the application twice.
  const sent = callsTo(mall, 'apply/saveApply').length
  await app.back()
  await app.tap('提交')
  await app.hear('申请已提交过，以首次提交的内容为准')
  await app.see('您的申请已提交，请等待审核')
  expect(callsTo(mall, 'apply/saveApply')).toHaveLength(sent)
  const entry = mall.entries.find(({ memberId }) => memberId === 22)!
  expect(entry.sent).toMatchObject({ ...typed, storeName: '新铺', storeGradeName: '银牌店铺' })

  await demo.act('judgeStoreEntry', { memberId: '22' })
  await app.reload()
  await app.tap('去付款')
  await app.phone((phone) => void (phone.payResult = 'pay'))
  await app.tap('立即支付')
  await app.see('恭喜，您的店铺已开通')
  expect(mall.stores.at(-1)).toMatchObject({ storeName: '新铺', shopType: 2 })
})

journey('a buyer starts a store application, and abandons it', async ({ app }) => {
  app.expectError(/ERR_/)
  await app.login('member 2')
  // The server says whether applications are possible on phones. If its response is lost, the app doesn't send the user to a computer.
  await app.page.route('**/changeRole', (call) => call.abort())
  await app.open('/pages/user/user')
  await app.tap('我要开店')
  await app.hear('网络异常，请稍后重试')
  await app.page.unroute('**/changeRole')
  await app.tap('我要开店')
  await app.tap('个人入驻')
  await app.tap('下一步')
  await app.hear('请同意店铺入驻协议')
  await app.tap('已阅读并同意')
  await app.tap('下一步')
  await app.type('请输入联系人姓名', '陈默')
  await app.tap('下一步')
  await app.hear('请选择所在地')
  await app.tap('返回买家端')
  await app.tap('取消')
  await app.type('请输入联系人电话', '13800000002')
  await app.tap('所在地')
  await app.tap('浙江省')
  await app.tap('杭州市')
  await app.tap('西湖区')
  await app.tap('详细地址')
  await app.type('搜索地点', '书店')
  await app.tap('书店（城市图书馆店）')
  await app.tap('确定')
  await app.tap('下一步')
  await app.see('身份证正面')
  // The first page asks, too, before it discards the answers.
  await app.tap('上一步')
  await app.tap('上一步')
  await app.tap('返回买家端')
  await app.see('返回后将不会保存本次入驻填写信息')
  await app.tap('确定')
  await app.seePage('/pages/user/user')
  expect(await app.storage('cur_step')).toBeUndefined()
})

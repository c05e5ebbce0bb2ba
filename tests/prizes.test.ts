import { expect } from 'vitest'
import { journey } from './support/journey'
import { signIn } from './support/signIn'

journey('sends a prize to an address chosen on the map, and tracks the parcel of another prize', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/pages/user/minePrize')
  await app.tap('待兑奖')
  await app.tap('去兑奖', { by: '新品福袋' })
  await app.tap('确认兑奖')
  await app.see('请填写收货人姓名')
  await app.type('联系人', '林晓')
  await app.type('联系电话', '139 1234 5678')
  await app.tap('定位')
  await app.type('搜索地点', '书店')
  await app.tap('书店（城市图书馆店）')
  await app.tap('确定')
  await app.see('浙江省杭州市')
  await app.type('详细地址', '书店楼上')
  await app.tap('确认兑奖')
  await app.see('详细地址至少填写5个字')
  await app.type('详细地址', '书店楼上一间')
  await app.tap('确认兑奖')
  await app.see('兑奖成功')
  await app.seeNot('新品福袋')
  expect(mall.prizes.find(({ id }) => id === 1)?.receiver).toMatch(/^林晓 13912345678 浙江省杭州市.+区书店楼上一间$/)

  // The typed address is still there. A cash prize needs no address.
  await app.tap('去兑奖', { by: '体验福袋' })
  await app.see('书店楼上一间')
  await app.tap('关闭')
  await app.tap('去兑奖', { by: '红包福袋' })
  await app.seeNot('联系人')
  // The phone sends the request twice by itself, and the server refuses the second one.
  mall.next('live/goLottery', { twice: true })
  await app.tap('确认兑奖')
  await app.seeNot('红包福袋')
  expect(app.toasts.at(-1)).toBe('兑奖成功')

  await app.tap('已兑奖')
  const reads = () => mall.requests.filter(({ path }) => path.endsWith('expressDetail')).length
  // The carrier has no tracking data yet.
  mall.next('expressDetail', { state: 255, msg: '暂无物流轨迹' })
  await app.tap('查询', { by: 'SF1390048807721' })
  await app.hear('暂无物流轨迹')
  await app.seeNot('重新加载')
  await app.back()
  for (let time = 0; time < 2; time += 1) {
    await app.tap('查询', { by: 'SF1390048807721' })
    await app.see('顺丰速运 SF1390048807721')
    await app.see('快件正在派送')
    await app.back()
    await app.seeNot('快件正在派送')
  }
  expect(reads()).toBe(2)
})

journey('fills in the chosen place although its region can\'t be found', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/pages/user/minePrize')
  await app.tap('去兑奖')
  await app.tap('定位')
  await app.tap('城市图书馆')
  mall.next('geocode/regeo', { state: 500 })
  await app.tap('确定')
  await app.see('定位地址解析失败')
  await app.see('请选择所在地区')
  await app.see('城市图书馆')
})

journey('keeps the typed address of a prize through a new login', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/pages/user/minePrize')
  await app.tap('去兑奖', { by: '新品福袋' })
  await app.type('联系人', '林晓')
  await app.type('联系电话', '13912345678')
  await app.tap('定位')
  await app.tap('城市图书馆')
  await app.tap('确定')
  await app.see('浙江省杭州市')
  await app.endSession(1)
  // After an hour, the next request renews the token first.
  await app.page.clock.setSystemTime(Date.now() + 3_600_000)
  await app.tap('确认兑奖')
  await signIn(app, mall, 1)
  await app.tap('去兑奖', { by: '新品福袋' })
  await app.tap('确认兑奖')
  await app.see('兑奖成功')
  expect(mall.prizes.find(({ id }) => id === 1)?.receiver).toMatch(/^林晓 13912345678 浙江省杭州市.+城市图书馆/)
})

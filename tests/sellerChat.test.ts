import { expect } from 'vitest'
import { journey } from './support/journey'
import { callsTo } from './support/records'

const chat = '/vendor/chat/detail'
const centre = '/vendor/chat/list'

journey('a buyer and a store exchange messages', async ({ app, mall, anotherPhone }) => {
  const last = () => mall.chatMessages.filter((row) => row.memberId === 1 && row.storeId === 1002).at(-1)!
  await app.login('seller')
  await app.open(centre)
  await app.see('苏晴')

  const buyer = await anotherPhone()
  await buyer.login('member')
  await buyer.open('/standard/chat/detail', { vid: 1002 })
  await buyer.type('请输入您要咨询的问题', '还有优惠吗')
  await buyer.tap('发送')
  // The buyer who has written last comes first.
  await app.see('还有优惠吗')
  expect(await app.page.locator('article h3').first().textContent()).toBe('林晓')

  await app.tap('林晓')
  await app.seePage(chat)
  await buyer.see('已读')
  await app.type('请输入消息', '有的')
  await app.tap('发送', { times: 2 })
  await buyer.see('有的')

  await app.tap('更多')
  await app.tap('快捷回复')
  // The text is sent unchanged.
  await app.tap('您好，在的，请问有什么可以帮您？[微笑]')
  await buyer.see('您好，在的，请问有什么可以帮您？[微笑]')

  await app.tap('更多')
  await app.tap('店铺商品')
  await app.tap('星曜 Lite 青春版手机')
  await buyer.see('星曜 Lite 青春版手机')
  expect(last()).toMatchObject({ userType: 2, msgType: 3 })
  expect(JSON.parse(last().msgContent)).not.toHaveProperty('goodsId')
})

journey('loads the list of conversations once, even while buyers are writing', async ({ app, mall, demo }) => {
  await app.login('seller')
  mall.next('seller/chat/list', { late: 3000 })
  await app.page.goto(centre, { waitUntil: 'commit' })
  const asked = () => callsTo(mall, 'seller/chat/list').filter(({ data }) => data.current === '1')
  await expect.poll(() => asked().length && [...mall.io.of('/chat/').adapter.rooms.keys()].some((room) => room.startsWith('vendor:'))).toBe(true)
  await demo.act('memberSays', { memberId: '3', storeId: '1002', text: '在吗' })
  await app.see('何川')
  expect(await app.page.locator('article h3').first().textContent()).toBe('苏晴')
  expect(asked()).toHaveLength(1)
})

journey('an agent sends a picture hours after the login', async ({ app, mall, demo }) => {
  await app.login('seller')
  await app.open(centre)
  await demo.act('advance', { minutes: '125' })
  await app.page.clock.setSystemTime(new Date(mall.clock.now()))
  await app.tap('苏晴')
  await app.tap('更多')
  await app.pick(['相册'], await app.page.screenshot())
  await expect.poll(() => mall.chatMessages.at(-1)).toMatchObject({ userType: 2, msgType: 2 })
})

journey('an agent transfers one conversation and deletes another', async ({ app, mall }) => {
  await app.login('seller')
  await app.open(centre)
  await app.tap('苏晴')
  await app.tap('更多')
  await app.tap('转接客服')
  await app.tap('转接', { by: '客服小曜' })
  await app.hear('转接成功')
  await app.seePage(centre)
  await expect.poll(() => callsTo(mall, 'seller/chat/list').filter(({ data }) => Number(data.current) === 1).length).toBe(2)

  await app.sweep('周远')
  await app.tap('删除')
  await app.tap('确定')
  await app.seeNot('周远')
  const unread = app.page.locator('[data-page]:not([inert]) nav i')
  await unread.waitFor()
  await app.tap('清除未读')
  await app.tap('确定')
  await unread.waitFor({ state: 'detached' })
  await expect.poll(() => mall.chatMessages.some((row) => row.storeId === 1002 && row.userType === 1 && row.msgState === 2)).toBe(false)
  await app.seeNot('周远')
})

journey('requests no chat data for staff without permission to chat', async ({ app, mall }) => {
  await app.login('seller 15')
  await app.open(chat, { memberId: 1 })
  await app.see('您暂无访问权限')
  await app.tap('返回')
  await app.seePage('/vendor/index/storeIndex')
  expect(callsTo(mall, 'chat/msgLog')).toEqual([])
  expect([...mall.io.of('/chat/').adapter.rooms.keys()].some((room) => room.startsWith('talk:'))).toBe(false)
})

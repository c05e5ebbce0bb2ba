import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import { liveRoom } from '../demo/rules/media'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo } from './support/records'
import { signIn } from './support/signIn'

const path = '/extra/live/livePlayApp'
const { onAir } = known.lives

const plays = (app: App) => expect.poll(() => app.page.evaluate(() => document.querySelector('video')?.currentTime ?? 0)).toBeGreaterThan(0)

/**
 * Moves a finger over the screen by this many px: down, or up if negative. A busy browser can drop moves, and the rooms then move back.
 * In this case the finger tries again.
 */
const swipe = async (app: App, way: number) => {
  await app.settle()
  const place = () => app.page.locator('.swiper').evaluate((rooms) => rooms.scrollTop)
  const before = await place()
  const spot = (part: number) => ({ x: 180, y: 400 + way * (part - 0.5) })
  for (let tries = 0; tries < 9 && Math.abs(await place() - before) < 400; tries += 1) {
    await app.touch('touchStart', spot(0))
    for (const part of [0.05, 0.2, 0.4, 0.6, 0.8, 1]) await app.touch('touchMove', spot(part))
    await app.page.waitForTimeout(300)
    await app.touch('touchMove', spot(1.01))
    await app.touch('touchEnd')
    await app.page.waitForTimeout(500)
  }
}

const roomOf = (mall: Mall, id = onAir) => mall.lives.find(({ liveId }) => liveId === id)!
const storeOf = (mall: Mall, id: number) => mall.stores.find(({ storeId }) => storeId === roomOf(mall, id).storeId)!.storeName

/** Waits until this many viewers are connected to the room. The page shows a room before its socket is connected. */
const connects = (mall: Mall, id: number, viewers = 1) => expect.poll(async () => (await liveRoom(mall, id).fetchSockets()).length).toBe(viewers)

journey('shows chat messages and likes to all viewers of a live stream', async ({ app, anotherPhone, demo, mall }) => {
  roomOf(mall).popularityNum = 4040
  await app.login('member 3')
  await app.open(path, { live_id: onAir })
  await plays(app)
  const other = await anotherPhone()
  await other.login('member 5')
  await other.open(path, { live_id: onAir })
  await connects(mall, onAir, 2)

  await app.tap('说点什么吧~')
  await app.type('说点什么吧~', '主播好')
  await app.tap('发送')
  await other.see('苏晴: 主播好')
  await app.see('苏晴: 主播好')
  await demo.act('viewerSays', { name: '橙子妈妈', text: '<b>好看</b>' })
  await app.see('橙子妈妈: <b>好看</b>')

  await app.tap('说点什么吧~')
  await app.type('说点什么吧~', '敏感词')
  await app.tap('发送')
  await app.see('发送内容包含敏感信息')
  await app.tap('确定')

  await app.tap('点赞')
  await other.see('4041')
  await other.tap('关注')
  await expect.poll(() => mall.authorFollows).toContainEqual({ memberId: 5, authorId: 7 })
})

journey('shows the end of a live stream, and plays the stream again after a restart', async ({ app, demo, mall }) => {
  Object.assign(roomOf(mall), { popularityNum: 88, viewingNum: 99 })
  await app.login('member 3')
  await app.open(path, { live_id: onAir })
  await plays(app)
  await demo.act('endLive')
  await app.see('直播已结束')
  await app.see('人气 88 观看 100')

  await demo.act('startLive', { liveId: String(onAir) })
  await app.tap('分享')
  await app.tap('微信好友')
  await expect.poll(() => app.phone(({ shares }) => shares.at(-1)?.miniProgram?.path ?? '')).toContain('live_id=1&from_share=1')
  // The server sends no event to a room that is over. The room loads its state again when it is shown again.
  await app.tap('星曜手机官方店')
  await app.seePage('/extra/user/my')
  await app.back()
  await plays(app)
  await app.seeNot('直播已结束')
})

journey('swipes to the next live room and back', async ({ app, mall }) => {
  const first = storeOf(mall, known.lives.withManyGoods)
  const next = storeOf(mall, known.lives.withoutAuthor)
  await app.open(path, { live_id: known.lives.withManyGoods, enterSource: 'LIVE_LIST', sourceQueueToken: 'queue_1_-1' })
  await app.see(first)
  await swipe(app, -500)
  await app.see(next)
  await app.seeNot(first)
  await plays(app)
  await swipe(app, 500)
  await app.see(first)
  await plays(app)

  // A guest who logs in after a swipe returns to the room on the screen.
  await swipe(app, -500)
  await app.see(next)
  await app.seeNot(first)
  await app.tap('说点什么吧~')
  await app.type('说点什么吧~', '主播好')
  await app.tap('发送')
  await app.tap('确定')
  await signIn(app, mall, 3)
  await app.seePage(path)
  await app.see(next)
})

journey('shows the current state of a live room after a swipe: a started stream, a joined lucky bag', async ({ app, demo, mall }) => {
  const first = storeOf(mall, known.lives.withManyGoods)
  await app.login('member 3')
  await app.open(path, { live_id: known.lives.withManyGoods, enterSource: 'LIVE_LIST', sourceQueueToken: 'queue_1_2' })
  await plays(app)
  await connects(mall, known.lives.withManyGoods)
  await demo.act('startBag', { liveId: String(known.lives.withManyGoods), seconds: '600' })
  await app.tap('福袋')
  await app.tap('立即参与')
  await app.hear('参与成功')

  await demo.act('startLive', { liveId: String(known.lives.announced) })
  await swipe(app, -500)
  await app.seeNot(first)
  await plays(app)
  await app.seeNot('直播还未开始')
  await swipe(app, 500)
  await app.see(first)
  await app.tap('福袋')
  await app.see('参与成功 等待开奖')
  await connects(mall, known.lives.withManyGoods)
  await demo.act('drawBag', { liveId: String(known.lives.withManyGoods) })
  await app.see('恭喜抽中福袋')
})

journey('keeps an anchor followed although the live room is reloading at the same time', async ({ app, mall }) => {
  await app.login('member 3')
  await app.open(path, { live_id: onAir })
  await app.see('观看')
  const readings = callsTo(mall, 'live/playingPage').length
  for (const { liveId } of mall.lives) mall.next('live/playingPage', { late: 5000, data: { liveId: String(liveId) } })
  await swipe(app, -450)
  await expect.poll(() => callsTo(mall, 'live/playingPage').length).toBeGreaterThan(readings)
  await app.tap('关注', { now: true })
  await app.settle()
  expect(callsTo(mall, 'followAuthor')).toHaveLength(1)
  await app.seeNot('关注')
})

journey('a guest opens a shared live room, logs in to write a message, and returns to the room', async ({ app, mall }) => {
  await app.open('/extra/live/livePlay', { live_id: onAir, from_share: 1 })
  await app.seePage(path)
  await app.tap('说点什么吧~')
  await app.type('说点什么吧~', '主播好')
  await app.tap('发送')
  await app.see('请登录')
  await app.tap('确定')
  await signIn(app, mall, 3)
  await app.seePage(path)
  await connects(mall, onAir)
  await app.tap('主播好')
  await app.tap('发送')
  await app.see('苏晴: 主播好')
  await app.tap('返回')
  await app.seePage('/pages/index/index')
})

journey('plays an interrupted live stream once it is available again', async ({ app, demo }) => {
  app.expectError(/404/)
  await demo.act('breakStreams')
  await app.open(path, { live_id: onAir })
  await app.see('直播状态确认中...')
  await demo.act('breakStreams', { isBroken: '' })
  await app.seeNot('直播状态确认中...')
  await plays(app)
})

journey('plays a live stream in a browser without built-in support for it', async ({ app }) => {
  await app.page.addInitScript(() => {
    HTMLMediaElement.prototype.canPlayType = () => ''
  })
  await app.open(path, { live_id: onAir })
  await plays(app)
})

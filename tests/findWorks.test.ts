import { expect } from 'vitest'
import type { App } from './support/app'
import { journey } from './support/journey'

const scroller = (app: App) => app.page.locator('[data-page]:not([inert]) .scroller')
const toEnd = async (app: App) => {
  await scroller(app).evaluate((page) => page.scrollTo(0, page.scrollHeight))
  await app.settle()
}
const sentTo = (path: string, mall: { requests: { path: string, data: Record<string, string> }[] }) =>
  mall.requests.filter((request) => request.path.endsWith(path)).map(({ data }) => data)

journey('filters live streams by label, and opens one only after a login', async ({ app, mall }) => {
  await app.open('/pages/index/information')
  await app.see('直播中')
  await app.tap('星曜新品首发')
  await app.see('请登录')

  await app.login('member')
  await app.open('/pages/index/information')
  await app.tap('即将上新')
  await app.see('暂无直播数据')
  // Selects the first label. The row of labels then doesn't scroll, so the quick taps below hit the right labels.
  await app.tap('全部')
  // Delays the response for a label that is left at once.
  mall.next('video/live/list', { late: 600, data: { labelId: '2' } })
  await app.tap('服饰美妆')
  await app.tap('数码家电', { now: true })
  await app.see('星曜新品首发')
  await app.settle()
  await app.seeNot('秋冬上新预告')
  await app.tap('星曜新品首发')
  await app.seePage('/extra/live/livePlayApp')
  const query = new URL(app.page.url()).searchParams
  expect(Object.fromEntries(query)).toMatchObject({ live_id: '1', index: '0', label_id: '1', enterSource: 'LIVE_LIST', shopType: '1' })
  expect(query.get('sourceQueueToken')).toBeTruthy()

  await app.back()
  await app.seePage('/pages/index/information')
  await app.see('星曜新品首发')
})

journey('lists same-city live streams after the home page was switched to nearby stores', async ({ app, mall }) => {
  await app.open()
  await app.tap('#home_top .home')
  await app.see('附近热卖')
  await app.tap('发现')
  await app.see('今晚吃什么')
  await app.seeNot('星曜新品首发')
  expect(sentTo('video/live/list', mall).at(-1)).toMatchObject({ shopType: '2', labelId: '-1', latitude: expect.any(String) })
})

journey('reports that live streams are switched off or can\'t be loaded', async ({ app, mall }) => {
  mall.next('video/live/list', { state: 500 })
  await app.open('/extra/live/liveList')
  await app.tap('重新加载')
  await app.see('信号不好的直播间')
  mall.settings.live_switch = '0'
  await app.open('/pages/index/information')
  await app.see('模块暂未开启')
})

journey('searches live streams, and follows and unfollows an anchor', async ({ app, mall }) => {
  for (const author of mall.authors.slice(-4)) Object.assign(author, { liveState: 1, introduction: '露营直播' })
  await app.login('member')
  await app.open('/extra/live/liveSearch')
  await app.tap('搜索')
  await app.see('请输入关键词进行搜索')
  await app.type('请输入关键词', ' 露营 ')
  await app.tap('搜索')
  await app.see('露营装备一次讲清')
  expect(await app.storage('his_keyword_live')).toBe('露营')
  expect(sentTo('search/userList', mall)).toMatchObject([{ keyword: '露营', type: 'anchor', pageSize: '3' }])

  const [first] = mall.authors.slice(-4)
  const fans = async () => (await scroller(app).locator('li', { hasText: first!.memberNickname }).textContent())!.match(/(\d+)粉丝/)![1]
  const before = Number(await fans())
  await app.tap('关注', { by: first!.memberNickname })
  await app.see('已关注')
  expect(Number(await fans())).toBe(before + 1)

  await app.tap('查看更多')
  await app.seePage('/extra/live/liveAuthorList')
  expect(await scroller(app).locator('li').count()).toBe(4)
  await app.tap('已关注', { by: first!.memberNickname })
  await app.seeNot('已关注')
  expect(Number(await fans())).toBe(before)
})

journey('lists works by label, and all works of a topic', async ({ app }) => {
  await app.open('/extra/svideo/svideoList')
  await app.see('星曜 X5 用了一个月')
  await app.tap('穿搭')
  await app.see('一条裙子的五种穿法')
  await app.seeNot('星曜 X5')
  await app.tap('我的视频')
  await app.see('请登录')
  await app.tap('取消')

  await app.tap('.themes img')
  await app.seePage('/extra/svideo/svideoRecTopic')
  // The topics change by themselves, so the tap may have opened any of them.
  await app.open('/extra/svideo/svideoRecTopic', { theme_id: 2 })
  const count = () => scroller(app).locator('article').count()
  expect(await count()).toBe(10)
  await toEnd(app)
  await app.see('数据加载完毕~')
  expect(await count()).toBeGreaterThan(10)
  await app.tap('明前龙井怎么泡', { by: '茶间' })
  await app.seePage('/extra/graphic/graphicDetail')
})

journey('removes a deleted video from the list that it was opened from', async ({ app }) => {
  await app.login('member 7')
  await app.open('/extra/svideo/svideoList')
  await app.tap('星曜 X5 用了一个月')
  await app.tap('删除')
  await app.tap('确定')
  await app.seePage('/extra/svideo/svideoList')
  await app.seeNot('星曜 X5 用了一个月')
})

journey('searches works with a word from the history, and updates a result after a visit', async ({ app, mall }) => {
  await app.open('/extra/svideo/svideoSearch')
  for (const word of ['龙井', '露营']) {
    await app.type('请输入关键词', word)
    await app.tap('搜索')
    await app.see('相关')
  }
  await app.tap('清空')
  await app.tap('龙井')
  await app.see('明前龙井怎么泡')
  expect(await app.storage('hisKvrSearchSv')).toBe('露营~龙井')
  await app.tap('明前龙井怎么泡')
  await app.seePage('/extra/graphic/graphicDetail')
  Object.assign(mall.works.find(({ videoName }) => videoName === '明前龙井怎么泡')!, { clickNum: 76543 })
  await app.back()
  await app.see('76543观看')
  expect(await app.storage('hisKvrSearchSv')).toBe('龙井~露营')
})

journey('replies to a comment, and keeps the text if the server refuses it', async ({ app, mall }) => {
  await app.login('member 7')
  await app.open('/extra/user/my')
  const unread = app.page.locator('.messages b')
  await expect.poll(() => unread.count()).toBe(1)
  await app.tap('消息')
  await app.tap('求链接！')
  await app.type('回复@', '链接在作品下方')
  mall.next('comment/reply', { state: 255, msg: '评论已关闭' })
  await app.page.keyboard.press('Enter')
  await app.see('评论已关闭')
  await app.see('链接在作品下方')
  await app.page.keyboard.press('Enter')
  await app.seeNot('回复@')
  const answer = mall.comments.find(({ content }) => content === '链接在作品下方')!
  expect(mall.comments.find(({ commentId }) => commentId === answer.parentId)!.content).toBe('求链接！')

  await app.tap('收到啦', { by: '回复了你' })
  await app.see('回复@')
  await app.open('/extra/user/my')
  await app.see('许知夏')
  await expect.poll(() => unread.count()).toBe(0)
})

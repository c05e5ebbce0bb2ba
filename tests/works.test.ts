import { expect } from 'vitest'
import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { bindPhone, signIn } from './support/signIn'

const workOf = (mall: Mall, id: number) => mall.works.find(({ videoId }) => videoId === id)!

/** Swipes from the opened video to the next one, and returns that. */
const swipeOn = async (app: App, mall: Mall) => {
  await app.settle()
  await app.page.locator('.swiper').evaluate((feed) => feed.scrollTo({ top: feed.clientHeight }))
  // Until the swipe has ended, the first video's buttons can still be found, and a tap would scroll back to them.
  await app.seeNot(workOf(mall, known.works.ofOthers).videoName)
  const next = mall.works.find(({ videoId, videoType, state }) => videoId !== known.works.ofOthers && videoType === 1 && state === 2)!
  await app.see(next.videoName)
  return next
}

journey('swipes through videos, changes a follow and a like, and adds goods to the cart', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  const seen = workOf(mall, known.works.ofOthers).clickNum
  await app.login('member')
  await app.open('/extra/svideo/videoPlayApp', { video_id: known.works.ofOthers })
  await app.tap('已关注')
  await app.see('关注')
  await app.tap('加入购物车')
  await app.see('加入购物车成功')
  expect(workOf(mall, known.works.ofOthers).clickNum).toBe(seen + 1)

  const likes = mall.workLikes.length
  await swipeOn(app, mall)
  // The response is lost, but the heart still shows the right state.
  mall.next('video/clickPraise', { drop: true })
  await app.tap('点赞')
  await app.settle()
  expect(mall.workLikes).toHaveLength(likes - 1)
  await app.tap('点赞')
  await app.settle()
  expect(mall.workLikes).toHaveLength(likes)
})

journey('publishes a comment and a reply once despite lost responses, and deletes them', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  await app.login('member')
  await app.open('/extra/svideo/videoPlayApp', { video_id: known.works.ofOthers })
  await app.tap('14')
  await app.see('共有14条评论')
  const written = mall.comments.length
  mall.next('comment/publish', { drop: true })
  await app.type('赶快发表你的评论吧~', '请问有黑色吗')
  await app.page.keyboard.press('Enter')
  await app.see('共有15条评论')
  await app.tap('请问有黑色吗')
  await app.see('回复@林晓')
  // A second text within the same second would count as an accidental second tap.
  await app.page.waitForTimeout(1000)
  mall.next('comment/reply', { drop: true, late: 1000 })
  await app.type('赶快发表你的评论吧~', '自己找到了')
  await app.page.keyboard.press('Enter')
  // Text that is typed in the meantime stays in the field.
  const field = app.page.getByPlaceholder('赶快发表你的评论吧~')
  await field.fill('谢谢')
  await app.settle()
  await app.see('自己找到了')
  expect(await field.inputValue()).toBe('谢谢')
  await app.tap('请问有黑色吗')
  await app.tap('关闭')
  await app.tap('15')
  await app.see('回复@林晓')
  expect(await field.inputValue()).toBe('谢谢')
  expect(mall.comments).toHaveLength(written + 2)
  expect(mall.comments.at(-1)).toMatchObject({ content: '自己找到了', parentId: mall.comments[0]!.commentId })

  await app.open('/extra/svideo/videoPlayApp', { video_id: known.works.ofOthers })
  await app.tap('15')
  mall.next('comment/delete', { twice: true })
  await app.tap('删除', { by: '请问有黑色吗' })
  await app.tap('确定')
  await app.see('共有14条评论')
  await app.seeNot('自己找到了')
  // Loading more comments skips none, although one was deleted.
  const list = app.page.locator('.list')
  await expect.poll(async () => {
    await list.evaluate((rows) => rows.scrollTo(0, rows.scrollHeight))
    return list.innerText()
  }).toContain('数据加载完毕~')
  const text = await list.innerText()
  const others = mall.comments.filter(({ videoId, parentId }) => videoId === known.works.ofOthers && !parentId)
  expect(others.filter(({ content }) => !text.includes(content))).toEqual([])
})

journey('a new member who logs in to like a video after a swipe returns to it', async ({ app, mall }) => {
  await app.open('/extra/svideo/videoPlayApp', { video_id: known.works.ofOthers })
  const next = await swipeOn(app, mall)
  await app.tap('点赞')
  await app.tap('确定')
  await signIn(app, mall, 'needs_phone')
  await bindPhone(app, mall, '13900005555')
  await app.seePage('/extra/svideo/videoPlayApp')
  await app.see(next.videoName)
  await app.tap('点赞')
  await app.settle()
  expect(mall.workLikes).toContainEqual({ memberId: 5, videoId: next.videoId })
})

journey('a guest logs in to like an article, and returns to it', async ({ app, mall }) => {
  await app.open('/extra/graphic/graphicDetail', { video_id: known.works.articleOfOthers })
  await app.tap('点赞')
  await app.tap('确定')
  await signIn(app, mall, 1)
  await app.seePage('/extra/graphic/graphicDetail')
  await app.tap('点赞')
  await app.settle()
  expect(mall.workLikes).not.toContainEqual({ memberId: 1, videoId: known.works.articleOfOthers })

  // The author sees how often the article's goods were opened.
  const { goodsIds: [goodsId], goodsClicks } = mall.works.find(({ videoId }) => videoId === known.works.articleOfOthers)!
  const clicks = goodsClicks[goodsId!]!
  await app.tap('文中商品')
  await app.tap(mall.goods.find((goods) => goods.goodsId === goodsId)!.goodsName)
  await app.seePage('/standard/product/detail')
  await app.settle()
  expect(goodsClicks[goodsId!]).toBe(clicks + 1)
})

journey('likes an article while it is reloading, after following or visiting its author', async ({ app, mall }) => {
  const video_id = known.works.articleOfOthers
  const heart = app.page.getByLabel('点赞')
  const likeAtOnce = async () => {
    const wasLiked = mall.workLikes.some(({ memberId, videoId }) => memberId === 1 && videoId === video_id)
    await app.tap('点赞', { now: true })
    await app.settle()
    expect(mall.workLikes.some(({ memberId, videoId }) => memberId === 1 && videoId === video_id)).toBe(!wasLiked)
    expect(await heart.getAttribute('aria-pressed')).toBe(String(!wasLiked))
  }
  await app.login('member')
  await app.open('/extra/graphic/graphicDetail', { video_id })
  mall.next('video/playingPage', { late: 800 })
  await app.tap('.follow')
  await likeAtOnce()
  await app.tap('.author')
  await app.seePage('/extra/user/my')
  mall.next('video/playingPage', { late: 800 })
  await app.back()
  await likeAtOnce()
})

journey('shows the wide pictures of an article uncropped, although the first picture is tall', async ({ app, mall }) => {
  mall.works.find(({ videoId }) => videoId === known.works.articleOfOthers)!.images[1] = { path: '/images/banner/tent-0.png', width: 750, height: 340 }
  await app.open('/extra/graphic/graphicDetail', { video_id: known.works.articleOfOthers })
  const picture = app.page.locator('.strip img').nth(1)
  await picture.evaluate((image) => image.scrollIntoView())
  await app.settle()
  const { width, height } = (await picture.boundingBox())!
  expect(width / height).toBeCloseTo(750 / 340, 1)
})

journey('shows the reason for a refused or hidden article only to its author, who can edit it', async ({ app, mall }) => {
  const article = mall.works.find(({ videoId }) => videoId === known.works.article)!
  article.remark = '内容与商品不符'
  for (const state of [3, 4] as const) {
    article.state = state
    await app.open('/extra/graphic/graphicDetail', { video_id: article.videoId })
    await app.seePage('/pages/index/index')
  }
  await app.hear('该图文已禁止显示')
  await app.login('member 7')
  await app.open('/extra/graphic/graphicDetail', { video_id: article.videoId })
  await app.see('禁止显示，内容与商品不符')
  await app.tap('重新编辑')
  await app.seePage('/extra/graphic/graphicRelease')
})

journey('shares and deletes a video that was opened from a link, and opens the home page', async ({ app, mall }) => {
  await app.login('member 7')
  await app.open('/extra/svideo/videoPlayApp', { video_id: known.works.video })
  await app.tap('分享')
  await app.tap('微信好友')
  expect(await app.phone(({ shares }) => shares.at(-1)!.summary)).toContain('许知夏')
  await app.tap('删除')
  await app.tap('确定')
  await app.hear('删除成功')
  await app.seePage('/pages/index/index')
  expect(mall.works.some(({ videoId }) => videoId === known.works.video)).toBe(false)
})

journey('shows works correctly if the server sends codes and numbers as text', async ({ app, mall }) => {
  const asTexts = (value: unknown): unknown => typeof value === 'number' || typeof value === 'boolean'
    ? String(Number(value))
    : value && typeof value === 'object' ? Object.assign(value, Object.fromEntries(Object.entries(value).map(([name, part]) => [name, asTexts(part)]))) : value
  await app.page.route(/v3\/video\//, async (route) => {
    const response = await route.fetch()
    const { data, ...answer } = await response.json()
    await route.fulfill({ response, json: { ...answer, data: asTexts(data) } })
  })
  await app.login('member')
  await app.open('/extra/svideo/videoPlayApp', { video_id: known.works.ofOthers })
  await app.see('已关注')
  await app.seeNot('删除')
  await app.tap('14')
  await app.type('赶快发表你的评论吧~', '请问有黑色吗')
  await app.page.keyboard.press('Enter')
  await app.see('共有15条评论')

  await app.open('/extra/graphic/graphicDetail', { video_id: known.works.article })
  await app.tap('已关注')
  await app.see('♥ 关注')
  const likes = mall.workLikes.length
  await app.tap('点赞')
  await app.settle()
  expect(mall.workLikes).toHaveLength(likes - 1)
  await app.tap('分享')
  await app.see('微信好友')
})

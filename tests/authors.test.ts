import { readFile } from 'node:fs/promises'
import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { journey } from './support/journey'
import { callsTo, picture } from './support/records'

const film = await readFile('demo/films/camera.mp4')

const chooseLabel = async (app: App, hint: string, label: string) => {
  await app.tap(hint)
  await app.tap(label)
  await app.tap('确认')
  await app.see(label)
}

journey('publishes a short video with goods of the author\'s store, and returns to the author\'s page', async ({ app, mall }) => {
  await app.login('member 7')
  // Opens another author's page first, so that it lies below the member's own page.
  await app.open('/extra/user/my', { author_id: 201 })
  await app.tap('.cover')
  await app.tap('我的主页')
  await app.see('许知夏')
  await app.tap('发布')
  mall.next('video/labelList', { state: 500 })
  await app.tap('短视频')
  await app.seePage('/extra/svideo/svideoRelease')

  await app.type('请输入名称，最多20字(必填)', '   ')
  await app.pick(['上传短视频(必填)'], film)
  await app.pick(['选封面(必填)', '从相册选择'], picture)
  await app.type('请输入简介，最多30字(必填)', '三分钟看完')
  await chooseLabel(app, '请选择标签(必填)', '好物开箱')
  await app.tap('发布')
  await app.hear('请输入标题')
  await app.type('请输入名称，最多20字(必填)', '充电器横评')

  await app.tap('请选择,最多选择3件商品(选填)')
  await app.type('请输入关键词', '手机')
  const goods = mall.goods.filter((row) => row.storeId === 1002 && row.state === 3 && row.goodsName.includes('手机')).slice(0, 4)
  for (const { goodsName } of goods.slice(0, 3)) await app.tap(goodsName.replace('手机', ''))
  await app.tap(goods[3]!.goodsName.replace('手机', ''))
  await app.hear('最多能选择3件商品')
  await app.tap('确认')
  await app.see('已选商品')
  await app.tap('删除', { by: goods[0]!.goodsName })
  await app.seeNot(goods[0]!.goodsName)

  await app.tap('发布')
  await app.seePage('/extra/user/my')
  await app.hear('发布成功！')
  await app.see('充电器横评')
  await app.see('动态(15)')
  expect(mall.works[0]).toMatchObject({
    authorId: 7, videoType: 1, labelId: 1, state: 1, videoPath: expect.stringContaining('/uploads/'), images: [{ width: 1, height: 1 }],
    goodsIds: goods.slice(1, 3).map(({ goodsId }) => goodsId),
  })
})

journey('edits a refused article, and uploads its pictures in the right order', async ({ app, mall }) => {
  const work = mall.works.find(({ videoId }) => videoId === known.works.refused)!
  const before = work.images.map(({ path }) => path)
  await app.login('member 7')
  await app.open('/extra/user/my')
  mall.next('video/detail', { state: 500 })
  await app.tap('重新编辑', { by: work.videoName })
  await app.tap('重新加载')
  await app.seePage('/extra/graphic/graphicRelease')
  await app.see(work.introduction)

  await app.back()
  await app.see('退出后编辑过的信息将不会保存')
  await app.tap('取消')
  // The response to the first upload arrives last, after the tap on "发布".
  mall.next('oss/front/upload', { late: 2000 })
  await app.tap('.remove >> nth=1')
  // Each picture has a different length, by which it is recognised below.
  await app.pick(['2/9(必填)', '从相册选择'], ...Array.from({ length: 8 }, (_, index) => Buffer.concat([picture, Buffer.alloc(index)])))
  await app.tap('发布', { now: true })
  await app.hear('最多上传9张图片！')
  await app.seePage('/extra/user/my')
  await app.hear('编辑成功！')
  const stored = work.images.map(({ path }) => mall.uploads.find((file) => file.path === path)?.content.length ?? before.indexOf(path))
  expect(stored).toEqual([0, 2, ...Array.from({ length: 7 }, (_, index) => picture.length + index)])
  expect(work.images[0]).toMatchObject({ width: 600, height: 800 })
  expect(work.images[8]).toMatchObject({ width: 1, height: 1 })
  await app.seeNot('未通过')
})

journey('announces a live stream once despite a lost response, and copies its push URL, also after the planned start', async ({ app, mall, demo }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  await app.login('member 7')
  await app.open('/extra/user/my')
  await app.tap('发布')
  await app.tap('直播', { by: '图文' })
  await app.seePage('/extra/live/liveReleaseLive')
  await app.type('请输入名称，最多20字(必填)', '周五新品')
  await app.pick(['选封面(必填)', '从相册选择'], picture)
  await chooseLabel(app, '请选择标签(必填)', '数码家电')
  await app.tap('创建直播预告')
  await app.hear('请填写直播公告')
  await app.type('请输入名称，最多100字', '晚八点见')

  await app.tap('请选择,最多选择12件商品(选填)')
  const [one, other] = mall.goods.filter(({ storeId, state, products }) => storeId === 1002 && state === 3 && products.some(({ stock }) => stock))
  await app.tap(one!.goodsName)
  await app.tap(other!.goodsName)
  await app.tap('确认')
  await app.see('已选商品')
  await app.tap('删除', { by: one!.goodsName })
  await app.seeNot(one!.goodsName)

  // A new cover replaces the first one, over a slow connection.
  mall.next('oss/front/upload', { late: 1500 })
  await app.pick(['选封面(必填)', '从相册选择'], picture)
  await app.see('上传中')
  mall.next('publishLive', { drop: true })
  await app.tap('创建直播预告', { now: true })
  await app.see('第三方直播')
  await app.tap('取消')
  await app.tap('创建直播预告')
  demo.act('advance', { minutes: '5' })
  mall.next('live/getLivePath', { state: 255, msg: '直播权限已关闭' })
  await app.tap('第三方直播')
  await app.hear('直播权限已关闭')
  await app.type('请输入名称，最多100字', '晚九点见')
  await app.tap('创建直播预告')
  await app.see('之后的修改未提交')
  await app.tap('确定')
  await app.tap('第三方直播')
  await app.hear('复制成功')
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toContain(`/live/${mall.lives[0]!.liveId}`)
  expect(callsTo(mall, 'publishLive')).toHaveLength(1)
  expect(mall.lives[0]).toMatchObject({ liveName: '周五新品', liveCover: mall.uploads.at(-1)!.path, liveState: 1, goodsIds: [other!.goodsId] })
  await app.seePage('/extra/user/my')
  await app.tap('直播(2)')
  // On the evening of the live stream, the author needs the push URL again.
  await app.page.evaluate(() => navigator.clipboard.writeText(''))
  await app.tap('周五新品')
  await app.tap('第三方直播')
  await expect.poll(() => app.page.evaluate(() => navigator.clipboard.readText())).toContain(`/live/${mall.lives[0]!.liveId}`)
})

journey('asks a guest to log in before following an author, and lists the authors that a member follows', async ({ app, mall }) => {
  await app.open('/extra/user/my', { author_id: 7 })
  await app.tap('关注')
  await app.see('请登录')
  expect(callsTo(mall, 'followAuthor')).toHaveLength(0)
  await app.login('member 2')
  await app.open('/extra/user/my', { author_id: 8 })
  await app.tap('关注')
  await app.see('已关注')

  await app.open('/extra/user/my')
  await app.tap('关注', { by: '粉丝' })
  await app.see('何川')
  await app.tap('粉丝')
  await app.see('暂无数据')
})

journey('keeps unfollowed authors in their place until the member returns to the list', async ({ app }) => {
  await app.login('member')
  await app.open('/extra/user/attention')
  await app.see('数据加载完毕~')
  const names = app.page.locator('li h3')
  const before = await names.allInnerTexts()
  const [first, second, third] = before
  await app.tap('已关注', { by: first })
  await app.tap('已关注', { by: second })
  await app.settle()
  // If the rows moved up, the next tap would unfollow another author.
  expect(await names.allInnerTexts()).toEqual(before)
  await app.tap(third!)
  await app.seePage('/extra/user/my')
  await app.back()
  await app.seeNot(first!)
  expect(await names.allInnerTexts()).toEqual(before.slice(2))
})

journey('applies for permission to publish, edits the profile, and opens the editor once approved', async ({ app, mall, demo }) => {
  await app.login('member')
  await app.open('/extra/user/my')
  await app.tap('发布')
  await app.tap('短视频')
  await app.see('是否立即申请发布权限')
  await app.tap('确定')
  await app.see('审核中')
  await demo.act('reviewAuthor', { authorId: '1', permissionState: '2' })

  await app.tap('编辑资料')
  await app.pick(['设置头像', '从相册选择'], Buffer.alloc(20 * 1024 * 1024 + 1))
  await app.hear('超出文件最大限制20m，请重新上传！')
  await app.pick(['设置头像', '从相册选择'], picture)
  await app.tap('昵称')
  await app.type('昵称', '  ')
  await app.tap('保存')
  await app.hear('请输入昵称')
  await app.type('昵称', '一二三四五六七八九十一二')
  await app.see('11/11')
  await app.tap('保存')
  await app.seePage('/extra/user/authorInfo')
  await app.see('一二三四五六七八九十一')
  expect(mall.authors.find(({ authorId }) => authorId === 1)).toMatchObject({ memberAvatar: expect.stringContaining('/uploads/'), memberNickname: '一二三四五六七八九十一' })

  await app.back()
  await app.seeNot('审核中')
  await app.tap('发布')
  await app.tap('图文')
  await app.seePage('/extra/graphic/graphicRelease')
  // Without input the page closes at once. After input it asks first, also with the arrow in the header.
  await app.tap('返回')
  await app.seePage('/extra/user/my')
  await app.tap('发布')
  await app.tap('图文')
  await app.type('请输入名称，最多20字(必填)', '草稿')
  await app.tap('返回')
  await app.see('确定退出发布')
  await app.tap('确定')
  await app.seePage('/extra/user/my')
})

journey('saves neither an article nor an avatar if the author goes back during the upload', async ({ app, mall }) => {
  const leave = async (goBack: () => Promise<void>) => {
    const stored = app.page.waitForResponse(/oss\/front\/upload/)
    await goBack()
    await (await stored).finished()
    await app.seePage('/extra/user/my')
    await app.page.waitForTimeout(500)
  }
  await app.login('member 7')
  await app.open('/extra/user/my')
  await app.see('封面含有其他平台标识')
  await app.tap('重新编辑', { by: mall.works.find(({ videoId }) => videoId === known.works.refused)!.videoName })
  await app.tap('.remove')
  mall.next('oss/front/upload', { late: 2500 })
  await app.pick(['2/9(必填)', '从相册选择'], picture)
  await app.tap('发布', { now: true })
  await leave(async () => {
    await app.back({ now: true })
    await app.tap('确定', { now: true })
  })

  await app.tap('编辑资料')
  mall.next('oss/front/upload', { late: 2500 })
  await app.pick(['设置头像', '从相册选择'], picture)
  await app.see('上传中')
  await leave(() => app.back({ now: true }))
  expect([...callsTo(mall, 'editVideo'), ...callsTo(mall, 'author/updateInfo')]).toEqual([])
})

journey('removes deleted works from the author\'s page, also those deleted on another phone', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
  await app.login('member 7')
  await app.open('/extra/user/my')
  await app.tap('删除')
  await app.page.getByRole('heading', { name: mall.works.find(({ videoId }) => videoId === known.works.video)!.videoName, level: 2 }).waitFor()
  mall.next('video/delVideo', { drop: true })
  await app.tap('确定')
  await app.see('动态(13)')
  expect(mall.works.some(({ videoId }) => videoId === known.works.video)).toBe(false)

  // Another work is deleted on another phone.
  const { videoName } = mall.works.find(({ videoId }) => videoId === known.works.refused)!
  mall.works = mall.works.filter(({ videoId }) => videoId !== known.works.refused)
  await app.tap('重新编辑', { by: videoName })
  await app.see('作品不存在')
  await app.back()
  await app.see('动态(12)')
  await app.seeNot(videoName)
})

journey('updates the views and likes on an author\'s page after the user has opened and liked a work', async ({ app, mall }) => {
  const { videoName, clickNum, earlierLikes } = mall.works.find(({ videoId }) => videoId === known.works.article)!
  await app.login('member 2')
  await app.open('/extra/user/my', { author_id: 7 })
  await app.see(String(clickNum))
  await app.tap(videoName)
  await app.tap('点赞')
  await app.back()
  await app.seePage('/extra/user/my')
  await app.see(String(clickNum + 1))
  // One like is from this member, one from member 1.
  await app.see(String(earlierLikes + 2))
})

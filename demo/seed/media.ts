import type { Mall } from '../mall'
import type { Author, Live, Work } from '../records'
import { day, hour, minute } from '../time'

/** Authors, works and live rooms. What a page must be able to show stands first, under a name. */

const author = (authorId: number, memberNickname: string, introduction: string, own: Partial<Author> = {}): Author => ({
  authorId,
  memberName: `lumenda${authorId}`,
  memberNickname,
  memberAvatar: `/images/avatar/${authorId}.png`,
  backgroundImage: '',
  introduction,
  permissionState: 2,
  remark: '',
  forbidReason: '',
  liveState: 0,
  earlierFans: authorId * 37 % 9000,
  earlierLikes: authorId * 113 % 30000,
  ...own,
})

/** The first are members with accounts; who isn't named here has not applied yet. */
export const seedAuthors = (): Author[] => [
  author(3, '苏晴', '', { permissionState: 1, earlierFans: 0, earlierLikes: 0 }),
  author(4, '周远', '', { permissionState: 3, remark: '头像不清晰，请更换后重新申请', earlierFans: 0, earlierLikes: 0 }),
  author(7, '许知夏', '数码与家居，认真试用每一件', { liveState: 1, storeId: 1002, earlierFans: 12800, earlierLikes: 98000 }),
  author(8, '何川', '爬山、露营、做饭', { earlierFans: 96, earlierLikes: 99 }),
  author(9, '唐棠', '穿搭日记', { permissionState: 4, forbidReason: '多次发布与商品无关的内容' }),
  author(12, '鲜到家', '附近的新鲜，半小时到家', { liveState: 1, storeId: 790002 }),
  ...['一颗柚子', '阿木的厨房', '慢慢布置我的家', '山野来信', '小满穿搭', '数码老赵', '早安面包', '跑步的鹿', '茶间', '晚风手作', '橙子妈妈', '书房一角', '三餐四季', '云朵护肤']
    .map((name, index) => author(201 + index, name, index % 3 ? '分享真实用过的好物' : '', index % 4 ? {} : { liveState: 1, storeId: 1001 + index })),
]

export const workLabels = ['好物开箱', '穿搭', '美食', '居家', '户外', '护肤'].map((labelName, index) => ({ labelId: index + 1, labelName }))
export const themes = [['夏日露营指南', 'tent'], ['一人食也要认真吃', 'cooker'], ['小家焕新计划', 'sofa']].map(([themeName, motif], index) =>
  ({ themeId: index + 1, themeName, image: `/images/banner/${motif}-${index}.png` }))

/** Label, motif, name and text. */
const topics = `
1|phone|星曜 X5 用了一个月|拍照、续航、手感，一次说清楚
2|dress|一条裙子的五种穿法|通勤约会都能穿
3|cooker|十分钟搞定番茄牛腩饭|电饭煲就能做
4|sofa|六平米也能有客厅|租房改造第三周
5|tent|周末去山里住一晚|装备清单在最后
6|cream|换季不泛红的护肤步骤|敏感肌亲测
1|headphone|地铁里也安静的耳机|三款对比
2|handbag|装得下电脑的通勤包|每天都在背
3|tea|明前龙井怎么泡|水温很重要
4|lamp|把灯换成暖光之后|晚上舒服多了
5|shoe|第一次跑完十公里|新手跑鞋怎么选
6|sunscreen|不泛白的防晒合集|通勤和户外都有`.trim().split('\n').map((line) => line.split('|') as [string, string, string, string])

const wide = { width: 800, height: 600 }
const tall = { width: 600, height: 800 }

/** 1 to 14 belong to author 7, the last members' author; then come everybody else's. */
export const specialWorks = {
  video: 1, article: 2, inReview: 3, refused: 4, hidden: 5, withoutGoods: 6, withManyGoods: 7, withNinePictures: 8, wideArticle: 9, ofOthers: 15, articleOfOthers: 16,
}

export const seedWorks = (mall: Mall): Work[] => {
  const goodsIds = mall.goods.filter(({ state, storeId }) => state === 3 && storeId < 790000).map(({ goodsId }) => goodsId)
  const authors = [201, 202, 203, 204, 205, 206, 207, 8]
  const states: Record<number, Work['state']> = { [specialWorks.inReview]: 1, [specialWorks.refused]: 3, [specialWorks.hidden]: 4 }
  const pictures: Record<number, number> = { [specialWorks.withNinePictures]: 9, [specialWorks.wideArticle]: 2 }
  const goodsCount: Record<number, number> = { [specialWorks.withoutGoods]: 0, [specialWorks.withManyGoods]: 14 }
  return Array.from({ length: 64 }, (_, index): Work => {
    const videoId = index + 1
    const [labelId, motif, videoName, introduction] = topics[index % topics.length]!
    const videoType = videoId % 2 || videoId === specialWorks.hidden ? 1 : 2
    const state = states[videoId] ?? 2
    return {
      videoId,
      authorId: videoId < specialWorks.ofOthers ? 7 : authors[index % authors.length]!,
      videoType: videoId === specialWorks.wideArticle ? 2 : videoType,
      videoName: index < topics.length ? videoName : `${videoName} ${Math.floor(index / topics.length) + 1}`,
      introduction,
      labelId: Number(labelId),
      themeId: index % 4 < 3 ? index % 4 + 1 : undefined,
      images: Array.from({ length: pictures[videoId] ?? (videoType === 1 ? 1 : 3) }, (__, number) =>
        ({ path: `/images/${videoType === 1 ? 'video' : 'article'}/${motif}-${index + number}.png`, ...videoId === specialWorks.wideArticle ? wide : tall })),
      videoPath: '/video/sample.mp4',
      content: `${introduction}。\n\n用下来最大的感受是省心：不用研究说明书，打开就能用。喜欢的朋友可以直接点下方的商品，价格以商品页为准。`,
      goodsIds: goodsIds.slice(index % 20, index % 20 + (goodsCount[videoId] ?? index % 3 + 1)),
      state,
      remark: state === 3 ? '封面含有其他平台标识' : state === 4 ? '内容与商品不符' : '',
      createTime: mall.clock.now() - index * 7 * hour,
      clickNum: 12000 - index * 173,
      earlierLikes: 900 - index * 13,
      goodsClicks: {},
    }
  })
}

export const liveLabels = ['数码家电', '服饰美妆', '美食生鲜', '即将上新'].map((labelName, index) => ({ labelId: index + 1, labelName }))

export const specialLives = {
  onAir: 1, announced: 2, deadStreams: 3, announcedWithoutTime: 4, ended: 5, deleted: 6, banned: 7, replay: 8, replayInParts: 9, replayLost: 10,
  sameCity: 11, withManyGoods: 12, withoutAuthor: 13, withoutStore: 14, withoutGoods: 15, withOneGoods: 27,
}

export const seedLives = (mall: Mall): Live[] => {
  const now = mall.clock.now()
  const ofStore = (storeId: number) => mall.goods.filter((goods) => goods.storeId === storeId && goods.state === 3).map(({ goodsId }) => goodsId)
  const all = mall.goods.filter(({ state, storeId }) => state === 3 && storeId < 790000).map(({ goodsId }) => goodsId)
  const film = '/video/studio.mp4'
  const room = (liveId: number, liveName: string, motif: string, own: Partial<Live> = {}): Live => {
    const storeId = 'storeId' in own ? own.storeId : 1001 + liveId % 8
    const liveState = own.liveState ?? 2
    return {
      liveId,
      authorId: 201 + liveId % 4 * 4,
      storeId,
      shopType: 1,
      liveName,
      liveCover: `/images/live/${motif}-${liveId}.png`,
      liveNotice: '欢迎来到直播间，下单前请先看商品详情。',
      labelId: 1 + liveId % 3,
      liveState,
      startTime: liveState === 1 ? undefined : now - 40 * minute,
      endTime: liveState > 2 ? now - 5 * minute : undefined,
      streams: ['/video/live-1.m3u8', '/video/live-2.m3u8'],
      replays: liveState === 4 ? [film] : [],
      goodsIds: storeId ? ofStore(storeId).slice(0, 12) : [],
      hasSlideshow: false,
      viewingNum: 12300 - liveId * 211,
      popularityNum: 30500 - liveId * 617,
      ...own,
    }
  }
  return [
    room(1, '星曜新品首发，前一百名有礼', 'phone', { authorId: 7, storeId: 1002, labelId: 1 }),
    room(2, '秋冬上新预告', 'dress', { storeId: 1003, labelId: 2, liveState: 1, trailerTime: now + day }),
    room(3, '信号不好的直播间', 'headphone', { streams: ['/video/gone-1.m3u8', '/video/gone-2.m3u8'] }),
    room(4, '惊喜直播，时间待定', 'handbag', { liveState: 1 }),
    room(5, '周末家电专场', 'lamp', { liveState: 6 }),
    room(6, '已删除的直播', 'sofa', { liveState: 5 }),
    room(7, '违规直播间', 'cream', { isBanned: true, forbidReason: '宣传内容不实' }),
    room(8, '露营装备一次讲清', 'tent', { liveState: 4 }),
    room(9, '三小时厨房马拉松', 'cooker', { liveState: 4, replays: [film, film, film] }),
    room(10, '丢失的回放', 'tea', { liveState: 4, replays: [] }),
    room(11, '今晚吃什么，附近半小时到', 'strawberry', { authorId: 12, storeId: 790002, shopType: 2, labelId: 3 }),
    room(12, '年终清仓，一百五十件好物', 'shoe', { goodsIds: all.slice(0, 150) }),
    room(13, '品牌方录播间', 'phone', { authorId: undefined }),
    room(14, '闲聊直播间', 'tea', { storeId: undefined }),
    room(15, '新店开播试音', 'lamp', { goodsIds: [] }),
    room(16, '今晚的玫瑰怎么醒', 'flower', { authorId: 203, storeId: 790009, shopType: 2, labelId: 3 }),
    room(17, '一碗盖饭的后厨', 'rice', { authorId: 202, storeId: 790003, shopType: 2, labelId: 3, liveState: 4 }),
    ...topics.slice(0, 12).map(([, motif, name], index) => room(21 + index, `${name}｜直播`, motif, { labelId: 1 })),
  ]
}

import { AnswerState } from '@/api/codes/answer'
import { LiveState } from '@/api/codes/live'
import { WorkState } from '@/api/codes/works'
import type { AuthorMessage, LiveCarouselItem, LiveCarouselGoods } from '@/api/find'
import { paged, refuse, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Live, Work } from '../records'
import { authorOf, authorRow, liveQueue, liveRow, queueToken, workRow } from '../rules/media'
import { offerPrice } from '../rules/prices'
import { themes, liveLabels, workLabels } from '../seed/media'
import { timeText } from '../time'
import { messagesFor } from './comments'

const published = (mall: Mall) => mall.works.filter(({ state }) => state === WorkState.Published)

/** Like `paged`, but names the rows `videoList` or `liveList` instead of `list`. */
const pagedAs = <Name extends string, T, Row>(name: Name, list: T[], data: Record<string, string>, row: (record: T) => Row) => {
  const { list: rows, pagination } = paged(list, data, row)
  return { [name]: rows, pagination } as Record<Name, Row[]> & { pagination: typeof pagination }
}

const works = ({ mall, data, visitor }: Context) => {
  if (mall.settings.video_switch === '0') refuse('短视频功能未开启', AnswerState.SwitchedOff)
  const ofLabel = published(mall).filter(({ labelId }) => labelId === Number(data.labelId))
  return {
    labelList: workLabels,
    memberAvatar: visitor?.memberAvatar ?? '',
    themeList: themes.map(({ image, ...theme }) => ({ ...theme, carouselImage: image })),
    ...pagedAs('videoList', ofLabel, data, (work) => workRow(mall, work)),
  }
}

const theme = ({ mall, data }: Context) => {
  const found = themes.find(({ themeId }) => themeId === Number(data.themeId)) ?? refuse('话题不存在')
  return {
    themeInfo: { image: found.image },
    ...pagedAs('videoList', published(mall).filter(({ themeId }) => themeId === found.themeId), data, (work) => workRow(mall, work)),
  }
}

const lives = ({ mall, data }: Context) => {
  if (mall.settings.live_switch === '0') refuse('直播功能未开启', AnswerState.SwitchedOff)
  const shopType = Number(data.shopType) || 1
  const labelId = Number(data.labelId) || -1
  return {
    labelList: liveLabels,
    sourceQueueToken: queueToken(shopType, labelId),
    ...pagedAs('liveList', liveQueue(mall, shopType, labelId), data, (live) => liveRow(mall, live)),
  }
}

const has = (keyword = '', ...texts: (string | undefined)[]) => {
  const word = keyword.trim()
  return Boolean(word) && texts.some((text) => text?.includes(word))
}

/** Search texts of a work or live stream besides its title: names of its author and its goods. */
const namesOf = (mall: Mall, { authorId, goodsIds }: Work | Live) => {
  const author = mall.authors.find((row) => row.authorId === authorId)
  return [author?.memberName, author?.memberNickname, ...mall.goods.filter(({ goodsId }) => goodsIds.includes(goodsId)).map(({ goodsName }) => goodsName)]
}

const authors = ({ mall, data, visitor }: Context) => paged(
  mall.authors.filter((author) => has(data.keyword, author.memberNickname, author.memberName, author.introduction)
    && (data.type !== 'anchor' || author.liveState)),
  data,
  (author) => authorRow(mall, author, visitor),
)

/** Returns the messages for an author and marks them all as read. */
const messages = ({ mall, member, data, now }: Context) => {
  authorOf(mall, member.memberId).readAt = now
  return paged(messagesFor(mall, member.memberId), data, (comment): AuthorMessage => {
    const { videoId, videoType, images: [cover] } = mall.works.find((row) => row.videoId === comment.videoId)!
    const writer = authorOf(mall, comment.authorId)
    return {
      msgType: comment.parentId ? 'reply' : 'comment',
      authorId: writer.authorId,
      authorName: writer.memberNickname || writer.memberName,
      memberAvatar: writer.memberAvatar,
      content: comment.content,
      createTime: timeText(comment.time),
      commentId: comment.parentId ?? comment.commentId,
      replyId: comment.parentId && comment.commentId,
      videoId,
      videoType,
      videoImage: cover.path,
    }
  })
}

/** Goods of a live room, the cheapest first. */
const goodsOf = (mall: Mall, { goodsIds }: Live) => goodsIds.map((id): LiveCarouselGoods => {
  const goods = mall.goods.find((row) => row.goodsId === id)!
  const { goodsId, goodsName, products: [{ productId: defaultProductId }], images: [goodsImage], sales } = goods
  return { goodsId, defaultProductId, goodsName, goodsImage, goodsPrice: offerPrice(mall, goods), salesText: String(sales) }
}).sort((one, other) => Number(one.goodsPrice) - Number(other.goodsPrice))

/** The first five live rooms with goods, for the carousel of a home page. Includes replays. */
const promoted = ({ mall, data }: Context) => liveQueue(mall, Number(data.shopType) || 1)
  .filter(({ liveState, goodsIds }) => liveState !== LiveState.Announced && goodsIds.length)
  .slice(0, 5)
  .map((live): LiveCarouselItem => ({
    liveId: live.liveId,
    liveTitle: live.liveName,
    coverImage: live.liveCover,
    onlineCountText: `${live.viewingNum}人正在看`,
    hasMoreGoods: live.goodsIds.length > 3,
    goodsList: goodsOf(mall, live).slice(0, 3),
  }))

export const endpoints: Endpoints = {
  'GET v3/video/front/video/list': works,
  'GET v3/video/front/video/themeDetail': theme,
  'GET v3/video/front/video/live/list': lives,

  'GET v3/video/front/video/search/userList': authors,
  'GET v3/video/front/video/search/videoList': ({ mall, data }) => paged(
    published(mall).filter((work) => has(data.keyword, work.videoName, work.introduction, ...namesOf(mall, work))),
    data,
    (work) => workRow(mall, work),
  ),
  'GET v3/video/front/video/search/liveList': ({ mall, data }) => paged(
    [...liveQueue(mall, 1), ...liveQueue(mall, 2)].filter((live) => has(data.keyword, live.liveName, ...namesOf(mall, live))),
    data,
    (live) => liveRow(mall, live),
  ),

  'GET v3/video/front/video/author/lookMessage': messages,

  'GET v3/business/front/homepageVideos/liveCarousel': promoted,
  'GET v3/business/front/homepageVideos/liveGoodsPage': ({ mall, data }) =>
    paged(goodsOf(mall, mall.lives.find(({ liveId }) => liveId === Number(data.liveId)) ?? refuse('直播间不存在')), data),
}

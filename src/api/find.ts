import type { AuthorRow } from '@/api/author'
import type { GoodsRow, Id } from '@/api/goods'
import type { Label, LivePlace, LiveRow } from '@/api/live'
import type { Paged, PageQuery } from '@/api/paged'
import type { WorkRow } from '@/api/works'
import { ask, askList, type Answer } from '@/utils/request'

export interface Theme { themeId: Id, themeName: string, carouselImage: string }

type PagedWorks = Omit<Paged<never>, 'list'> & { videoList: WorkRow[] }

/** A label's works, page by page. Asked without values it tells the labels and the viewer's avatar; state 258: works are switched off. */
export const workList = (data?: PageQuery & { labelId: Id }) =>
  ask<PagedWorks & { labelList: Label[], themeList: Theme[], memberAvatar?: string }>({ url: 'v3/video/front/video/list', data })

export const themeDetail = (data: PageQuery & { themeId: Id }) =>
  ask<PagedWorks & { themeInfo: { image: string } }>({ url: 'v3/video/front/video/themeDetail', data })

/** Authors that a word finds; as `type` "anchor" those alone who hold lives. */
export const searchAuthors = (data: PageQuery & { keyword: string, type?: 'anchor' }) =>
  ask<Paged<AuthorRow>>({ url: 'v3/video/front/video/search/userList', data })

export const searchWorks = (data: PageQuery & { keyword: string }) =>
  ask<Paged<WorkRow>>({ url: 'v3/video/front/video/search/videoList', data })

export const searchLives = (data: PageQuery & { keyword: string }) =>
  ask<Paged<LiveRow>>({ url: 'v3/video/front/video/search/liveList', data })

/** What somebody has written under an author's work. */
export interface AuthorMessage {
  /** "comment" on the work; anything else answers the author. */
  msgType: string
  /** Of the writer. */
  authorId: Id
  authorName: string
  memberAvatar: string
  content: string
  createTime: string
  commentId: Id
  replyId?: Id
  videoId: Id
  videoType: number
  videoImage: string
}

export const authorMessages = (data: PageQuery) =>
  ask<Paged<AuthorMessage>>({ url: 'v3/video/front/video/author/lookMessage', data })

/** A live room that the mall promotes on a home. */
export interface LiveCarouselItem {
  liveId: Id
  liveTitle?: string
  coverImage?: string
  /** How many watch, in the mall's words. */
  onlineCountText?: string
  hasMoreGoods?: boolean
  goodsList?: LiveCarouselGoods[]
}

export interface LiveCarouselGoods extends Pick<GoodsRow, 'goodsId' | 'defaultProductId' | 'goodsName' | 'goodsPrice' | 'goodsImage'> {
  /** Sold so far; the first that is told counts. */
  clickNum?: number | string
  salesText?: string
}

/** These calls tell their state as `code`, too. */
const withCode = <T>(answer: Answer<T> & { code?: number }): Answer<T> => answer.code === 200 ? { ...answer, state: 200 } : answer

export const liveCarousel = async (data: LivePlace & { shopType?: number }) =>
  withCode(await askList<LiveCarouselItem>({ url: 'v3/business/front/homepageVideos/liveCarousel', data }))

export const liveGoodsPage = async (data: PageQuery & { liveId: Id }) =>
  withCode(await ask<Paged<LiveCarouselGoods>>({ url: 'v3/business/front/homepageVideos/liveGoodsPage', data }))

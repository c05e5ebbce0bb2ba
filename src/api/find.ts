import type { AuthorRow } from '@/api/author'
import type { GoodsRow, Id, ShopType } from '@/api/goods'
import type { Label, LivePlace, LiveRow } from '@/api/live'
import type { Paged, PageQuery } from '@/api/paged'
import type { VideoType, WorkRow } from '@/api/works'
import { ask, askList, type Answer } from '@/utils/request'

export interface Theme { themeId: Id, themeName: string, carouselImage: string }

type PagedWorks = Omit<Paged<never>, 'list'> & { videoList: WorkRow[] }

/** The works with a label, one page at a time, and the themes. Call it without `data` to get the labels and the viewer's avatar. State `SwitchedOff`: the mall has switched off works. */
export const workList = (data?: PageQuery & { labelId: Id }) =>
  ask<PagedWorks & { labelList: Label[], themeList: Theme[], memberAvatar?: string }>({ url: 'v3/video/front/video/list', data })

export const themeDetail = (data: PageQuery & { themeId: Id }) =>
  ask<PagedWorks & { themeInfo: { image: string } }>({ url: 'v3/video/front/video/themeDetail', data })

/** Searches authors by keyword. `type` "anchor" finds only those who hold live streams. */
export const searchAuthors = (data: PageQuery & { keyword: string, type?: 'anchor' }) =>
  ask<Paged<AuthorRow>>({ url: 'v3/video/front/video/search/userList', data })

export const searchWorks = (data: PageQuery & { keyword: string }) =>
  ask<Paged<WorkRow>>({ url: 'v3/video/front/video/search/videoList', data })

export const searchLives = (data: PageQuery & { keyword: string }) =>
  ask<Paged<LiveRow>>({ url: 'v3/video/front/video/search/liveList', data })

/** A comment on an author's work, or a reply to the author. */
export interface AuthorMessage {
  /** "comment": a comment on the work; any other value: a reply to the author. */
  msgType: string
  authorId: Id
  authorName: string
  memberAvatar: string
  content: string
  createTime: string
  commentId: Id
  replyId?: Id
  videoId: Id
  videoType: VideoType
  videoImage: string
}

export const authorMessages = (data: PageQuery) =>
  ask<Paged<AuthorMessage>>({ url: 'v3/video/front/video/author/lookMessage', data })

/** A live room promoted on a home page. */
export interface LiveCarouselItem {
  liveId: Id
  liveTitle?: string
  coverImage?: string
  /** Display text for the number of viewers. */
  onlineCountText?: string
  hasMoreGoods?: boolean
  goodsList?: LiveCarouselGoods[]
}

export interface LiveCarouselGoods extends Pick<GoodsRow, 'goodsId' | 'defaultProductId' | 'goodsName' | 'goodsPrice' | 'goodsImage'> {
  /** Number of sales; if missing or 0, `salesText` applies. */
  clickNum?: number | string
  salesText?: string
}

/** Sets `state`: these endpoints may send `code` in its place. */
const withCode = <T>(answer: Answer<T> & { code?: number }): Answer<T> => answer.code === 200 ? { ...answer, state: 200 } : answer

export const liveCarousel = async (data: LivePlace & { shopType?: ShopType }) =>
  withCode(await askList<LiveCarouselItem>({ url: 'v3/business/front/homepageVideos/liveCarousel', data }))

export const liveGoodsPage = async (data: PageQuery & { liveId: Id }) =>
  withCode(await ask<Paged<LiveCarouselGoods>>({ url: 'v3/business/front/homepageVideos/liveGoodsPage', data }))

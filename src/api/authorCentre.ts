import type { AuthorRow } from '@/api/author'
import type { GoodsRow, Id } from '@/api/goods'
import type { LiveRow } from '@/api/live'
import type { Paged, PageQuery } from '@/api/paged'
import type { WorkRow } from '@/api/works'
import { act, ask } from '@/utils/request'

/** What an author's page lists. Without an author's id it is the member's own. */
type OfAuthor = PageQuery & { authorId?: Id }

/** `state`: 1 in review, 2 published, 3 refused, 4 hidden by the mall, which says why in `remark`. */
export interface AuthorWork extends WorkRow { state: number, remark?: string, createTime: string, commentNum: number }

export const authorWorks = (data: OfAuthor) => ask<Paged<AuthorWork>>({ url: 'v3/video/front/video/author/videoList', data })

/** A live of an author, past ones included; `playbackTime` is the length of its replay. */
export interface AuthorLive extends LiveRow { createTime: string, playbackTime?: string }

export const authorLives = (data: PageQuery & { authorId: Id }) => ask<Paged<AuthorLive>>({ url: 'v3/video/front/video/live/playbackList', data })

/** A goods that a work of the author shows, with the clicks that came from there. */
export interface AuthorGoods extends GoodsRow { videoId: Id, clickNum: number, goodsPic?: string }

export const authorGoods = (data: OfAuthor) => ask<Paged<AuthorGoods>>({ url: 'v3/video/front/video/author/goodsList', data })

export type LikedWork = Pick<WorkRow, 'videoId' | 'videoType' | 'videoImage' | 'likeNum'>

/** The works that the member likes. */
export const likedWorks = (data: PageQuery) => ask<Paged<LikedWork>>({ url: 'v3/video/front/video/author/likeList', data })

/** 1 the authors whom the member follows, 2 the member's fans. */
export const followList = (data: PageQuery & { followType: 1 | 2 }) =>
  ask<Paged<AuthorRow>>({ url: 'v3/video/front/video/author/followList', data })

/** Asks the mall for the right to publish. */
export const applyToPublish = () => act({ url: 'v3/video/front/video/author/apply' })

/** Changes one field of the own profile; pictures by the path that their upload gave. */
export const updateAuthor = (field: 'memberAvatar' | 'backgroundImage' | 'memberNickname' | 'introduction', value: string) =>
  act({ url: 'v3/video/front/video/author/updateInfo', data: { [field]: value } })

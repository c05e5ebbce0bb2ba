import type { AuthorRow } from '@/api/author'
import type { GoodsRow, Id } from '@/api/goods'
import type { LiveRow } from '@/api/live'
import type { Paged, PageQuery } from '@/api/paged'
import type { FollowType, WorkRow, WorkState } from '@/api/works'
import { act, ask } from '@/utils/request'

/** Query for an author's lists; without `authorId`, the member's own. */
type OfAuthor = PageQuery & { authorId?: Id }

/** `remark` is the mall's reason for refusing or hiding the work. */
export interface AuthorWork extends WorkRow { state: WorkState, remark?: string, createTime: string, commentNum: number }

export const authorWorks = (data: OfAuthor) => ask<Paged<AuthorWork>>({ url: 'v3/video/front/video/author/videoList', data })

/** An author's live stream, past ones included; `playbackTime` is the length of its replay. */
export interface AuthorLive extends LiveRow { createTime: string, playbackTime?: string }

export const authorLives = (data: PageQuery & { authorId: Id }) => ask<Paged<AuthorLive>>({ url: 'v3/video/front/video/live/playbackList', data })

/** Goods shown in one of the author's works; `clickNum` counts the clicks from that work. */
export interface AuthorGoods extends GoodsRow { videoId: Id, clickNum: number, goodsPic?: string }

export const authorGoods = (data: OfAuthor) => ask<Paged<AuthorGoods>>({ url: 'v3/video/front/video/author/goodsList', data })

export type LikedWork = Pick<WorkRow, 'videoId' | 'videoType' | 'videoImage' | 'likeNum'>

export const likedWorks = (data: PageQuery) => ask<Paged<LikedWork>>({ url: 'v3/video/front/video/author/likeList', data })

export const followList = (data: PageQuery & { followType: FollowType }) =>
  ask<Paged<AuthorRow>>({ url: 'v3/video/front/video/author/followList', data })

export const applyToPublish = () => act({ url: 'v3/video/front/video/author/apply' })

/** Changes one field of the member's own profile. A picture is sent as the path returned by its upload. */
export const updateAuthor = (field: 'memberAvatar' | 'backgroundImage' | 'memberNickname' | 'introduction', value: string) =>
  act({ url: 'v3/video/front/video/author/updateInfo', data: { [field]: value } })

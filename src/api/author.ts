import type { Id } from '@/api/goods'
import { act, ask } from '@/utils/request'

/** An author in lists and searches. The mall's flags come as true, 1, false, 0 or not at all. */
export interface AuthorRow {
  authorId: Id
  memberName: string
  memberNickname?: string
  memberAvatar: string
  introduction?: string
  fansNum?: number
  isFollow?: boolean | number
  isSelf?: boolean | number
}

/** An author's profile. */
export interface Author extends AuthorRow {
  backgroundImage?: string
  /** 1 may go live. */
  liveState: number
  /** 1 a member, 2 a store's author. */
  roleType: number
  storeId?: Id
  /** Publishing: 0 not applied for, 1 in review, 2 granted, 3 refused, 4 restricted by the mall. */
  permissionState: number
  permissionStateValue?: string
  remark?: string
  forbidReason?: string
  likeNum: number
  followNum: number
  videoNum: number
  liveNum: number
  goodsNum: number
  /** Of the own profile only: works liked, and unread messages. */
  likeVideoNum?: number
  msgNum?: number
}

/** Without an id the member's own profile. */
export const authorPage = (authorId?: Id) =>
  ask<Author>({ url: 'v3/video/front/video/author/personPage', data: { authorId } })

/** Follows an author, or no longer; `liveId` tells the room that it happens in. Answers the author's fans. */
export const followAuthor = (authorId: Id, isFollowing: boolean, liveId?: Id) =>
  act<{ FansNum?: number }>({
    url: isFollowing ? 'v3/video/front/video/followAuthor' : 'v3/video/front/video/cancelFollow', data: { authorId, liveId },
  })

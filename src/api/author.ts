import type { Id } from '@/api/goods'
import { act, ask } from '@/utils/request'
import type { PermissionState, RoleType } from './codes/works'

/** An author in lists and searches. Flags may be true, 1, false, 0 or missing. */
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
  /** 1: may hold live streams. */
  liveState: number
  roleType: RoleType
  storeId?: Id
  permissionState: PermissionState
  permissionStateValue?: string
  remark?: string
  forbidReason?: string
  likeNum: number
  followNum: number
  videoNum: number
  liveNum: number
  goodsNum: number
  /** Set only in the member's own profile: number of liked works, and of unread messages. */
  likeVideoNum?: number
  msgNum?: number
}

/** Reads an author's profile; without an id, the member's own. */
export const authorPage = (authorId?: Id) =>
  ask<Author>({ url: 'v3/video/front/video/author/personPage', data: { authorId } })

/** Follows or unfollows an author; `liveId` is the live room where this happens. Returns the author's number of fans. */
export const followAuthor = (authorId: Id, isFollowing: boolean, liveId?: Id) =>
  act<{ FansNum?: number }>({
    url: isFollowing ? 'v3/video/front/video/followAuthor' : 'v3/video/front/video/cancelFollow', data: { authorId, liveId },
  })

import type { Code } from './code'

export const VideoType = { Video: 1, Article: 2 } as const
export type VideoType = Code<typeof VideoType>

/** `Hidden`: the mall has hidden the work. */
export const WorkState = { InReview: 1, Published: 2, Refused: 3, Hidden: 4 } as const
export type WorkState = Code<typeof WorkState>

export const RoleType = { Member: 1, Store: 2 } as const
export type RoleType = Code<typeof RoleType>

/** Lists in the member's profile: authors whom the member follows, and the member's fans. */
export const FollowType = { Followed: 1, Fans: 2 } as const
export type FollowType = Code<typeof FollowType>

/** An author's permission to publish. `Restricted`: the mall has restricted it. */
export const PermissionState = { None: 0, InReview: 1, Granted: 2, Refused: 3, Restricted: 4 } as const
export type PermissionState = Code<typeof PermissionState>

import type { Author } from '@/api/author'
import { RoleType, PermissionState } from '@/api/works'

/** Message to an author about the right to publish. */
export interface Notice {
  title: string
  content: string
  /** Text of the button that applies for the right to publish; without it the message only informs. */
  confirmText?: string
}

const reasonOf = ({ remark, forbidReason }: Author) => remark || forbidReason || ''
const isBarredFromLives = ({ liveState }: Author) => liveState === 0

const applicationTip = (author: Author, content: string): Notice =>
  ({ title: '提示', content, confirmText: author.permissionState === PermissionState.Refused ? '再次申请' : '确定' })

const applicationShowTip = (author: Author, text: string): Notice => ({
  title: author.permissionState === PermissionState.InReview ? '提示' : '您已被平台限制发布',
  content: author.remark && author.forbidReason ? `禁止发布：${author.remark},${author.forbidReason}` : text,
})

const firstApplication = '是否立即申请发布权限'
const inReview = '审核中，请耐心等待'

/** Badges beside the author's own name, which explain the state of the right to publish. */
export const permissionBadges = (author: Author): Notice[] => {
  const explained = (reason = '') => `${author.permissionStateValue}：${reason}`
  const { permissionState: state } = author
  return [
    ...state === PermissionState.None ? [applicationTip(author, firstApplication)] : [],
    ...state === PermissionState.InReview ? [applicationShowTip(author, inReview)] : [],
    ...state === PermissionState.Refused ? [applicationTip(author, explained(author.remark))] : [],
    ...state === PermissionState.Restricted || author.roleType === RoleType.Store && isBarredFromLives(author) ? [applicationShowTip(author, explained(reasonOf(author)))] : [],
  ]
}

export type ReleaseKind = 'video' | 'graphic' | 'live'

/** Message that explains why an author can't publish a work of this kind; undefined if that is possible. */
export const obstacleTo = (kind: ReleaseKind, author: Author): Notice | undefined => {
  if (kind === 'live') return isBarredFromLives(author) ? applicationShowTip(author, author.forbidReason ?? '') : undefined
  switch (author.permissionState) {
    case PermissionState.None: return applicationTip(author, firstApplication)
    case PermissionState.InReview: return applicationShowTip(author, inReview)
    case PermissionState.Refused: return applicationTip(author, author.remark ?? '')
    case PermissionState.Restricted: return applicationShowTip(author, reasonOf(author))
    default: return undefined
  }
}

import type { Author } from '@/api/author'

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
  ({ title: '提示', content, confirmText: author.permissionState === 3 ? '再次申请' : '确定' })

const applicationShowTip = (author: Author, text: string): Notice => ({
  title: author.permissionState === 1 ? '提示' : '您已被平台限制发布',
  content: author.remark && author.forbidReason ? `禁止发布：${author.remark},${author.forbidReason}` : text,
})

const firstApplication = '是否立即申请发布权限'
const inReview = '审核中，请耐心等待'

/** Badges beside the author's own name, which explain the state of the right to publish. */
export const permissionBadges = (author: Author): Notice[] => {
  const explained = (reason = '') => `${author.permissionStateValue}：${reason}`
  const { permissionState: state } = author
  return [
    ...state === 0 ? [applicationTip(author, firstApplication)] : [],
    ...state === 1 ? [applicationShowTip(author, inReview)] : [],
    ...state === 3 ? [applicationTip(author, explained(author.remark))] : [],
    ...state === 4 || author.roleType === 2 && isBarredFromLives(author) ? [applicationShowTip(author, explained(reasonOf(author)))] : [],
  ]
}

export type ReleaseKind = 'video' | 'graphic' | 'live'

/** Why an author can't publish something of this kind; undefined when nothing is in the way. */
export const obstacleTo = (kind: ReleaseKind, author: Author): Notice | undefined => {
  if (kind === 'live') return isBarredFromLives(author) ? applicationShowTip(author, author.forbidReason ?? '') : undefined
  switch (author.permissionState) {
    case 0: return applicationTip(author, firstApplication)
    case 1: return applicationShowTip(author, inReview)
    case 3: return applicationTip(author, author.remark ?? '')
    case 4: return applicationShowTip(author, reasonOf(author))
    default: return undefined
  }
}

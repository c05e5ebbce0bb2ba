import { WorkState } from '@/api/works'

/** ID of the article: from `video_id`, or from the `scene` of a scanned code, such as "id=12". */
export const articleId = ({ video_id, scene = '' }: Record<string, string | undefined>) =>
  video_id ?? decodeURIComponent(scene).split('=')[1] ?? ''

const refusals: Record<'like' | 'comment', Partial<Record<WorkState, string>>> = {
  like: { [WorkState.InReview]: '该图文正在审核中,不能点赞哦～', [WorkState.Refused]: '该图文未审核通过,不能点赞哦～', [WorkState.Hidden]: '该图文已下架,不能点赞哦～' },
  comment: { [WorkState.InReview]: '该图文正在审核中,不能评论哦～', [WorkState.Refused]: '该图文未审核通过,不能评论哦～', [WorkState.Hidden]: '该图文已下架,不能评论哦～' },
}

/** Message that explains why an article can't be liked or commented on; undefined if that is possible. */
export const refusalOf = (state: WorkState, action: keyof typeof refusals) => refusals[action][state]

/** Height of the pictures' box in rpx; a square when the first picture's size is unknown. */
export const pictureHeight = ({ width, height }: { width?: number, height?: number }) =>
  Number(width) > 0 && Number(height) > 0 ? Math.min(1000, 750 * Number(height) / Number(width)) : 750

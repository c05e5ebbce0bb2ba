/** ID of the article: from `video_id`, or from the `scene` of a scanned code, such as "id=12". */
export const articleId = ({ video_id, scene = '' }: Record<string, string | undefined>) =>
  video_id ?? decodeURIComponent(scene).split('=')[1] ?? ''

const refusals = {
  like: { 1: '该图文正在审核中,不能点赞哦～', 3: '该图文未审核通过,不能点赞哦～', 4: '该图文已下架,不能点赞哦～' },
  comment: { 1: '该图文正在审核中,不能评论哦～', 3: '该图文未审核通过,不能评论哦～', 4: '该图文已下架,不能评论哦～' },
}

/** Why an article can't be liked or commented on; undefined if it can. */
export const refusalOf = (state: number, action: keyof typeof refusals) => refusals[action][state as 1 | 3 | 4] as string | undefined

/** Height of the pictures' box in rpx; a square when the first picture's size is unknown. */
export const pictureHeight = ({ width, height }: { width?: number, height?: number }) =>
  Number(width) > 0 && Number(height) > 0 ? Math.min(1000, 750 * Number(height) / Number(width)) : 750

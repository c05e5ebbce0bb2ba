import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Work } from '../records'
import { likesOf } from '../rules/media'

export const workOf = ({ mall, data }: Context): Work =>
  mall.works.find(({ videoId }) => videoId === Number(data.videoId)) ?? refuse('作品不存在', 267)

export const endpoints: Endpoints = {
  'POST v3/video/front/video/clickPraise': (context) => {
    const { mall, member: { memberId } } = context
    const work = workOf(context)
    const isOwn = (row: { memberId: number, videoId: number }) => row.memberId === memberId && row.videoId === work.videoId
    if (mall.workLikes.some(isOwn)) mall.workLikes = mall.workLikes.filter((row) => !isOwn(row))
    else mall.workLikes.unshift({ memberId, videoId: work.videoId })
    return { likeNum: likesOf(mall, work) }
  },

  'POST v3/video/front/video/delVideo': (context) => {
    const work = workOf(context)
    if (work.authorId !== context.member.memberId) refuse('只能删除自己的作品')
    context.mall.works = context.mall.works.filter((row) => row !== work)
    return told('删除成功')
  },

  'POST v3/video/front/video/updateClickNum': (context) => void (workOf(context).clickNum += 1),
}

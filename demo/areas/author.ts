import { told, type Context, type Endpoints } from '../answer'
import { authorOf, fansOf, isFan, likesOf } from '../rules/media'

const permissions = ['未申请', '审核中', '已开通', '审核未通过', '已限制']

/** An author's profile; the own one tells more. */
const personPage = ({ mall, data, visitor, member }: Context) => {
  const author = authorOf(mall, Number(data.authorId) || member.memberId)
  const { authorId, storeId, earlierFans: _fans, earlierLikes, ...profile } = author
  const isSelf = authorId === visitor?.memberId
  const works = mall.works.filter((work) => work.authorId === authorId && (isSelf || work.state === 2))
  return {
    ...profile,
    authorId,
    storeId,
    isSelf,
    isFollow: isFan(mall, authorId, visitor),
    roleType: storeId ? 2 : 1,
    permissionStateValue: permissions[author.permissionState],
    likeNum: earlierLikes + works.reduce((sum, work) => sum + likesOf(mall, work), 0),
    followNum: mall.authorFollows.filter(({ memberId }) => memberId === authorId).length,
    fansNum: fansOf(mall, author),
    videoNum: works.length,
    liveNum: mall.lives.filter((live) => live.authorId === authorId && live.liveState !== 5).length,
    goodsNum: new Set(works.flatMap(({ goodsIds }) => goodsIds)).size,
    likeVideoNum: mall.workLikes.filter(({ memberId }) => memberId === authorId).length,
    msgNum: 0,
  }
}

const follow = (isFollowing: boolean) => ({ mall, member, data }: Context) => {
  const author = authorOf(mall, Number(data.authorId))
  mall.authorFollows = mall.authorFollows.filter((row) => row.memberId !== member.memberId || row.authorId !== author.authorId)
  if (isFollowing) mall.authorFollows.unshift({ memberId: member.memberId, authorId: author.authorId })
  return told(isFollowing ? '关注成功' : '已取消关注', { FansNum: fansOf(mall, author) })
}

export const endpoints: Endpoints = {
  'GET v3/video/front/video/author/personPage': personPage,
  'POST v3/video/front/video/followAuthor': follow(true),
  'POST v3/video/front/video/cancelFollow': follow(false),

  'POST v3/video/front/video/updateGoodsClickNum': ({ mall, data }) => {
    const work = mall.works.find(({ videoId }) => videoId === Number(data.videoId))
    const goodsId = Number(data.goodsId)
    if (work && goodsId) work.goodsClicks[goodsId] = (work.goodsClicks[goodsId] ?? 0) + 1
  },
}

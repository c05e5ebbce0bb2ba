import { refuse, type Endpoints } from '../answer'

export const endpoints: Endpoints = {
  /** Without an id it is the member's own page; only the seventh member may go live for a store. */
  'GET v3/video/front/video/author/personPage': ({ mall, visitor, data }) => {
    const id = Number(data.authorId) || visitor?.memberId
    const author = mall.members.find(({ memberId }) => memberId === id) ?? refuse('作者不存在')
    const isLive = author.memberId === 7
    return {
      authorId: author.memberId,
      isSelf: author.memberId === visitor?.memberId,
      isFollow: false,
      memberName: author.memberName,
      memberNickname: author.memberNickName,
      memberAvatar: author.memberAvatar,
      introduction: '',
      liveState: isLive ? 1 : 0,
      roleType: isLive ? 2 : 1,
      permissionState: isLive ? 2 : 0,
      likeNum: 0, followNum: 0, fansNum: 0, videoNum: 0, liveNum: 0, goodsNum: 0, likeVideoNum: 0, msgNum: 0,
    }
  },

  'POST v3/video/front/video/updateGoodsClickNum': () => undefined,
}

import type { PosterInfo } from '@/components/kvr_poster/drawPoster'
import config from '@/config'
import type { UserCenterData } from '@/store'
import { L, weBtoa } from '@/utils/base'
import type { ShareData } from '@/utils/weiXinAppShare'

/** Registration page for invited people; the promoter's key is added at the end. */
const register = `${config.apiUrl}pages/public/register?u=`

/** A promoter's invitation, as a link and as a poster. */
export const invitationOf = ({ memberId, memberNickName, memberName }: UserCenterData, picture: string): { page: ShareData, poster: PosterInfo } => {
  const name = memberNickName || memberName
  const words = L('诚挚邀请你一起来做精致分享家')
  const key = weBtoa(memberId)
  return {
    page: { href: register + key, title: `${name}${words}`, summary: L('有钱一起赚，快快加入吧～') },
    poster: { url: register + encodeURIComponent(key), brief: `${name},${words}`, image: picture },
  }
}

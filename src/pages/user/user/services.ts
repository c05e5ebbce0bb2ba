import type { Author } from '@/api/author'
import { RoleType } from '@/api/works'
import type { UserCenterData } from '@/store'
import { L } from '@/utils/base'

interface Known {
  isMember: boolean
  figures: UserCenterData
  setting: { video_switch?: string, live_switch?: string }
  author?: Pick<Author, 'liveState' | 'roleType'>
  isSignOpen: boolean
}

export interface Service { icon: string, name: string, path: string, note?: unknown }

/** Rows under "常用服务", which depend on the user's login, figures and settings. */
export const servicesOf = ({ isMember, figures, setting, author, isSignOpen }: Known): Service[] => {
  const { memberIntegral, toRedeemCount, couponNum } = figures
  const hasWorks = isMember && setting.video_switch === '1'
  const hasLives = isMember && setting.live_switch === '1' && author?.liveState === 1 && author.roleType === RoleType.Store
  return [
    { icon: 'mine_integral', name: '我的积分', path: '/pages/user/myIntegral', note: memberIntegral },
    { icon: 'mine_prize', name: '我的兑奖中心', path: '/pages/user/minePrize', note: Number(toRedeemCount) && `${L('待兑奖')}(${toRedeemCount})` },
    { icon: 'my_coupon', name: '我的优惠券', path: '/standard/coupon/myCoupon', note: couponNum },
    { icon: 'my_wallet', name: '我的钱包', path: '/pages/balance/balance' },
    { icon: 'wait_deliver_icon1', name: '积分订单', path: '/standard/point/order/list?state=0' },
    ...hasWorks ? [{ icon: 'my_video', name: '我的作品', path: '/extra/user/my' }] : [],
    ...hasLives ? [{ icon: 'my_live', name: '我的直播', path: '/extra/user/my' }] : [],
    ...isSignOpen ? [{ icon: 'my_sign', name: '签到中心', path: '/standard/signIn/signIn' }] : [],
    { icon: 'my_addr', name: '我的地址', path: '/pages/address/list' },
  ]
}

import { AnswerState } from '@/api/codes/answer'
import { refuse, told, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member } from '../records'
import { superState } from '../rules/prices'
import { timeText } from '../time'
import { seedMembers } from './accounts'

declare module '../mall' {
  interface Mall {
    members: Member[]
    /** Figures of the user centre that other areas calculate, such as `toPaidOrder` or `couponNum`. */
    memberFigures: Record<string, (member: Member) => unknown>
  }
}

export const seed = (mall: Mall) => {
  mall.members = seedMembers(mall.clock.now())
  mall.memberFigures = {}
}

/** All data of a member. Two endpoints return them, because some pages use one and some the other. */
const infoOf = (mall: Mall, member: Member) => {
  const { loginPassword, payPassword, balance, integral, growth, superUntil, wechat: _wechat, apple: _apple, ...open } = member
  const now = mall.clock.now()
  return {
    myTabBadgeCount: 0,
    ...open,
    hasMemberEmail: Number(Boolean(member.memberEmail)),
    hasLoginPassword: Number(Boolean(loginPassword)),
    hasPayPassword: Number(Boolean(payPassword)),
    memberBalance: balance,
    memberIntegral: integral,
    memberGrowthValue: growth,
    isSuper: superState(member, now),
    superExpirationTime: superUntil ? timeText(superUntil) : '',
    ...zeros,
    ...Object.fromEntries(Object.entries(mall.memberFigures).map(([name, figure]) => [name, figure(member)])),
  }
}

const zeros = {
  followStoreNum: 0, followProductNum: 0, lookLogNum: 0,
  toPaidOrder: 0, toDeliverOrder: 0, toReceivedOrder: 0, toEvaluateOrder: 0, afterSaleNum: 0,
  toRedeemCount: 0, couponNum: 0,
}

export const endpoints: Endpoints = {
  'GET v3/member/front/member/memberInfo': ({ mall, member }) => infoOf(mall, member),
  'GET v3/member/front/member/getInfo': ({ mall, member, origin }) => ({
    ...infoOf(mall, member),
    // 1 shows the invitation to open a store.
    sellerSwitch: Number(!mall.vendors.some(({ memberId, storeId }) => storeId && memberId === member.memberId)),
    sellerUrl: `${origin}/seller`,
  }),

  'POST v3/member/front/member/updateInfo': ({ member, data }) => {
    const { memberAvatar, memberNickName, memberTrueName, gender, memberBirthday } = data
    const changes = { memberAvatar, memberNickName, memberTrueName, gender: gender && Number(gender), memberBirthday }
    Object.assign(member, Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined)))
    return told('保存成功')
  },

  'GET v3/member/front/member/isBindMobile': ({ member }) => member.memberMobile ? true : refuse('请先绑定手机号', AnswerState.PhoneNeeded),
}

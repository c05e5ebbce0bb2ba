import type { Member, Vendor } from '../records'
import { day } from '../time'

/** Login and pay password of all accounts. */
export const password = 'demo1234'

type Account = Partial<Omit<Member, 'memberId'>> & {
  /** Purpose of the account, shown on the page "/demo". */
  note: string
  superDays?: number
  vendor?: Partial<Vendor>
}

export const sellerRights = 'goods:goods_list order:order_lists,order_deliver,service,verification,express store:msg_lists,msg_setting bill:lists im statistics'

/** Accounts by member id. Log in with `memberName` or the phone number: 138 followed by the id in eight digits, such as 13800000001. */
export const accounts: Record<number, Account> = {
  1: { note: '买家：资料齐全', memberNickName: '林晓', memberTrueName: '林晓', memberEmail: 'linxiao@lumenda.example', memberBirthday: '1995-06-18', gender: 2, balance: 8888.88, integral: 6200, growth: 1500, wechat: 'linxiao' },
  2: { note: '新买家：无邮箱、支付密码、余额', memberNickName: '陈默', payPassword: '' },
  3: { note: '超级会员', memberNickName: '苏晴', gender: 2, balance: 300, integral: 25000, growth: 5200, superDays: 200 },
  4: { note: '会员已过期', memberNickName: '周远', gender: 1, balance: 12.5, integral: 40, superDays: -5 },
  5: { note: '登录后需先绑定手机', memberName: 'needs_phone', memberNickName: '未绑手机', memberMobile: '', mustBindMobile: true },
  6: { note: '未绑定手机的会员', memberName: 'no_phone', memberNickName: '小野', memberMobile: '', wechat: 'no-phone' },
  7: { note: '作者：可发布作品与直播', memberNickName: '许知夏', gender: 2, balance: 520 },
  8: { note: '推手：有小店、下级与佣金', memberNickName: '何川', gender: 1, balance: 1999, integral: 800 },
  9: { note: '买家：“我的”有角标', memberNickName: '唐棠', myTabBadgeCount: 3, balance: 100 },
  11: { note: '商家：普通店铺，全部权限', memberNickName: '星曜店长', balance: 5000, vendor: { storeId: 1002, resources: sellerRights } },
  12: { note: '商家：同城店铺，全部权限', memberNickName: '鲜到家店长', vendor: { storeId: 790002, resources: sellerRights } },
  13: { note: '店员：仅客服', memberNickName: '客服小星', vendor: { storeId: 1002, resources: 'im' } },
  14: { note: '店员：没有权限', memberNickName: '实习生', vendor: { storeId: 1002, resources: '' } },
  15: { note: '店员：仅售后', memberNickName: '售后小曜', vendor: { storeId: 1002, resources: 'order:service' } },
  16: { note: '商家端未开放手机使用', memberNickName: '电脑办公', vendor: { storeId: 1003, resources: sellerRights, isClosedOnPhones: true } },
  17: { note: '自提点管理员', memberNickName: '自提点阿姨', vendor: { storeId: 1001, pointIds: [1, 2] } },
  18: { note: '自提点管理员：自提点已停用', memberNickName: '停用自提点', vendor: { storeId: 1001, pointIds: [3] } },
  19: { note: '店员：仅客服（第二位）', memberNickName: '客服小曜', vendor: { storeId: 1002, resources: 'im' } },
  20: { note: '自提点管理员：只有一个自提点，不能回到商城', memberNickName: '文三路管理员', vendor: { storeId: 1001, pointIds: [2], staysSeller: true } },
  21: { note: '入驻：待审核', memberNickName: '入驻一', vendor: { applyState: 1 } },
  22: { note: '入驻：审核未通过', memberNickName: '入驻二', vendor: { applyState: 3 } },
  23: { note: '入驻：待付款', memberNickName: '入驻三', vendor: { applyState: 2 } },
  24: { note: '入驻：已完成', memberNickName: '入驻四', vendor: { applyState: 4 } },
}

const memberOf = (id: number, { superDays, ...account }: Account, now: number): Member => {
  const { note: _note, vendor: _vendor, ...fields } = account
  return {
    memberId: id,
    memberName: `lumenda${id}`,
    memberNickName: '',
    memberTrueName: '',
    memberMobile: `138${String(id).padStart(8, '0')}`,
    memberEmail: '',
    memberAvatar: `/images/avatar/${id}.png`,
    memberBirthday: '',
    gender: 0,
    loginPassword: password,
    payPassword: password,
    balance: 0,
    integral: 0,
    growth: 0,
    superUntil: superDays ? now + superDays * day : undefined,
    ...fields,
  }
}

export const seedMembers = (now: number) => Object.entries(accounts).map(([id, account]) => memberOf(Number(id), account, now))

export const seedVendors = (): Vendor[] =>
  Object.entries(accounts).flatMap(([id, { vendor }]) => vendor ? [{ vendorId: 100 + Number(id), memberId: Number(id), resources: '', ...vendor }] : [])

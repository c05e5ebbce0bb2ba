import { ApplicationState, CommissionState, SpreaderOrderType } from '@/api/codes/spreader'
import type { Mall } from '../mall'
import type { Goods, Product } from '../records'
import { day, hour, minute } from '../time'

/** A member who shares goods for a commission, or has applied to do so. */
export interface Promoter {
  memberId: number
  isSpreader: boolean
  gradeId: number
  /** State of the application; undefined once it is accepted. */
  state?: Exclude<ApplicationState, typeof ApplicationState.Accepted>
  failReason?: string
  /** The products of the promoter's shop, the newest first. */
  productIds: number[]
}

/** A member who joined through the invitation of `inviter`, a promoter or another invited member. */
export interface Invitation { inviter: string, memberName: string, memberMobile: string, time: number, earned: number }

/** An order for which a promoter gets a commission. */
export interface PromoterOrder {
  orderSn: string
  memberId: number
  buyer: string
  productId: number
  amount: number
  commission: number
  state: CommissionState
  level: SpreaderOrderType
  time: number
  /** Amount that was paid to the promoter's balance. */
  received?: number
}

export const grades = [
  { gradeId: 3, gradeName: '黄金', imageValue: '/mobile/tshou/tsv_gold.png', subSpreaderNum: 30, gradeBenefits: 8 },
  { gradeId: 1, gradeName: '青铜', imageValue: '/mobile/tshou/tsv_brown.png', subSpreaderNum: 0, gradeBenefits: 3 },
  { gradeId: 2, gradeName: '白银', imageValue: '/mobile/tshou/tsv_silver.png', subSpreaderNum: 10, gradeBenefits: 5 },
  { gradeId: 4, gradeName: '铂金', imageValue: '/mobile/tshou/tsv_gold.png', subSpreaderNum: 80, gradeBenefits: 10 },
  { gradeId: 5, gradeName: '钻石', imageValue: '', subSpreaderNum: 200, gradeBenefits: 12 },
]

/** Tabs of the promoters' goods list. The first tab contains the 45 best sellers, the others one top category each. */
export const promoterLabels = ['爆款推荐', '手机数码', '服饰鞋包', '美妆个护', '食品酒饮', '家居家纺'].map((labelName, index) => ({ labelId: index + 1, labelName }))

const reply = (...lines: string[]) => lines.map((line) => `<p>${line}</p>`).join('')
export const problems = [
  {
    categoryId: 1,
    categoryName: '成为推手',
    list: [
      { problemId: 11, problemContent: '怎样成为推手？', problemReply: reply('在推手的<b>个人中心</b>可以看到当前的条件，达到后即可申请。', '通过购买礼包加入的，付款成功后立即生效。') },
      { problemId: 12, problemContent: '推手等级有什么用？', problemReply: reply('等级越高，佣金比例越高。邀请的人数达到要求后自动升级。') },
    ],
  },
  {
    categoryId: 2,
    categoryName: '佣金与结算',
    list: [
      { problemId: 21, problemContent: '佣金什么时候到账？', problemReply: reply('订单完成并过了售后期后，佣金自动转入余额，可用于消费。', '<img src="/images/banner/gift-1.png?t=%E4%BD%A3%E9%87%91%E5%88%B0%E8%B4%A6" alt="" />') },
      { problemId: 22, problemContent: '为什么有的佣金失效了？', problemReply: reply('买家退款或取消订单后，对应的佣金随之失效。') },
      { problemId: 23, problemContent: '什么是二级推手订单？', problemReply: reply('您邀请的人再邀请来的买家下单，就是二级推手订单。') },
    ],
  },
  { categoryId: 3, categoryName: '分享与海报', list: [{ problemId: 31, problemContent: '海报保存失败怎么办？', problemReply: reply('请在手机设置中允许 Lumenda 保存图片到相册，然后再试一次。') }] },
  { categoryId: 4, categoryName: '违规与处罚', list: [] },
]

const guests = [
  '林小满', '沈嘉言', '顾南乔', '周以安', '许星河', '江一禾', '宋知微', '陆景行', '叶知秋', '程予安', '秦时雨', '温如初',
]
const secondGuests: Record<string, string[]> = { 林小满: ['小满的妈妈'], 顾南乔: ['南乔同事', '楼下阿姨', '大学室友'] }

const mobile = (index: number) => `139****${String(1207 + index * 613).slice(-4)}`

/** The promoter 何川 has invited twelve members. Two of these have invited four more members together. */
export const seedInvitations = (now: number): Invitation[] => guests.flatMap((memberName, index) => {
  const time = now - (index * 3 + 1) * day
  return [
    { inviter: '8', memberName, memberMobile: mobile(index), time, earned: index % 4 === 3 ? 0 : 12.6 + index * 8 },
    ...(secondGuests[memberName] ?? []).map((guest, place) => ({ inviter: memberName, memberName: guest, memberMobile: mobile(index + place + 20), time: time + (place + 1) * hour, earned: place * 3.2 })),
  ]
})

/** 何川 has a shop with goods, 许知夏 an empty one. 周远's application was rejected, 唐棠's application is under review. */
export const seedPromoters = (goods: { product: Product }[]): Promoter[] => [
  { memberId: 8, isSpreader: true, gradeId: 2, productIds: goods.slice(3, 9).map(({ product }) => product.productId) },
  { memberId: 7, isSpreader: true, gradeId: 1, productIds: [] },
  { memberId: 4, isSpreader: false, gradeId: 1, state: 3, failReason: '近 90 天内有违规分享记录，请整改后重新申请', productIds: [] },
  { memberId: 9, isSpreader: false, gradeId: 1, state: 1, productIds: [] },
]

/** 何川's orders of today, yesterday, this month and the last. */
export const seedPromoterOrders = (mall: Mall, goods: { goods: Goods, product: Product }[], commissionOf: (product: Product) => number): PromoterOrder[] => {
  const now = mall.clock.now()
  const today = new Date(now).setHours(0, 0, 0, 0)
  const lastMonth = new Date(today).setDate(0)
  const times = [
    Math.max(today, now - 25 * minute), Math.max(today, now - 3 * hour),
    today - 2 * hour, today - 7 * hour, today - 11 * hour,
    today - 3 * day, today - 5 * day, today - 8 * day,
    lastMonth + 9 * hour, lastMonth - 2 * day, lastMonth - 9 * day, lastMonth - 16 * day,
  ]
  return times.sort((a, b) => b - a).map((time, index) => {
    const { product } = goods[3 + index % 8]!
    return {
      orderSn: `2${time}${index}`,
      memberId: 8,
      buyer: index % 4 === 3 ? '南乔同事' : guests[index % guests.length]!,
      productId: product.productId,
      amount: product.price,
      commission: commissionOf(product),
      state: index < 4 ? 1 : index % 5 === 4 ? 2 : 3,
      level: index % 4 === 3 ? 2 : 1,
      time,
    }
  })
}

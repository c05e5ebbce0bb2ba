import { AnswerState } from '@/api/codes/answer'
import { ApplicationState, CommissionState, ShopListType, SpreaderCondition, SpreaderSort } from '@/api/codes/spreader'
import { paged, plain, refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions, Mall } from '../mall'
import { png } from '../png'
import type { Member, Product } from '../records'
import { richText, shareLink } from '../rules/goodsDetail'
import { total } from '../rules/money'
import { currentOrders } from '../rules/orderMoves'
import { findPayment, openPayment, pay } from '../rules/payments'
import { findProduct } from '../rules/prices'
import { bindGuest, commissionOf, promotable, promotedRow, promoterOf, purchasesOf, ranking, readKey } from '../rules/promoters'
import { isFoundBy } from '../rules/search'
import { storeOf } from '../rules/stores'
import {
  grades, problems, promoterLabels, seedInvitations, seedPromoterOrders, seedPromoters, type Invitation, type Promoter, type PromoterOrder,
} from '../seed/promoters'
import { day, timeText } from '../time'

declare module '../mall' {
  interface Mall {
    /** Condition for becoming a promoter, with the minimum amount spent or number of orders. */
    promoterProgram: { type: SpreaderCondition, minAmount: number, minNum: number }
    promoters: Promoter[]
    /** The newest first. */
    promoterOrders: PromoterOrder[]
    invitations: Invitation[]
  }
}

export const seed = (mall: Mall) => {
  const goods = promotable(mall, '1')
  mall.promoterProgram = { type: SpreaderCondition.GiftPack, minAmount: 50_000, minNum: 30 }
  mall.promoters = seedPromoters(goods)
  mall.promoterOrders = seedPromoterOrders(mall, goods, commissionOf)
  mall.invitations = seedInvitations(mall.clock.now())
}

const recordOf = (mall: Mall, { memberId }: Member): Promoter => {
  const known = promoterOf(mall, memberId)
  if (known) return known
  const record: Promoter = { memberId, isSpreader: false, gradeId: 1, productIds: [] }
  mall.promoters.push(record)
  return record
}
const makePromoter = (record: Promoter) => Object.assign(record, { isSpreader: true, state: undefined, failReason: undefined })

/** The member's promoter record. Other members are refused. */
const promoterFor = ({ mall, member }: Context): Promoter => {
  const record = promoterOf(mall, member.memberId)
  return record?.isSpreader ? record : refuse('您还不是推手，无权查看', AnswerState.NotPromoter)
}

const guestsOf = (mall: Mall, inviter: string | number) => mall.invitations.filter((row) => row.inviter === String(inviter))
const ordersOf = (mall: Mall, { memberId }: { memberId: number }) => {
  // Update the orders first, because the commissions depend on their states.
  currentOrders(mall)
  return mall.promoterOrders.filter((row) => row.memberId === memberId)
}
const sumOf = (orders: PromoterOrder[]) => total(orders.map(({ commission }) => commission))

const infoOf = (mall: Mall, member: Member) => {
  const { isSpreader, gradeId, state, failReason } = recordOf(mall, member)
  const { memberAvatar, memberNickName, memberName, memberId } = member
  const orders = ordersOf(mall, member)
  return {
    memberAvatar,
    memberNickName,
    memberName,
    isSpreader,
    gradeId,
    gradeName: grades.find((grade) => grade.gradeId === gradeId)!.gradeName,
    inviteNum: guestsOf(mall, memberId).length,
    ...mall.promoterProgram,
    ...purchasesOf(mall, member),
    state,
    stateValue: state && { 1: '审核中', 3: '审核未通过' }[state],
    failReason,
    income: sumOf(orders.filter((row) => row.state === CommissionState.Settled)).toFixed(2),
    expectIncome: sumOf(orders.filter((row) => row.state === CommissionState.Frozen)).toFixed(2),
    spreaderOrderNum: orders.length,
    servicePhone: mall.settings.basic_site_phone,
  }
}

const orderRow = ({ buyer, amount, commission, state, level, time, orderSn }: PromoterOrder, index: number) => ({
  orderSn,
  orderStateValue: { 1: '待收货', 2: '已取消', 3: '已完成' }[state],
  memberAvatar: `/images/avatar/${20 + index % 8}.png`,
  memberName: buyer,
  commission,
  orderAmount: amount,
  commissionState: state,
  commissionStateValue: { 1: '冻结', 2: '失效', 3: '结算' }[state],
  createTime: timeText(time),
  spreaderOrderType: level,
})

/** The requested period, by default unlimited. `timeState`: code of a preset period. */
const periodOf = ({ timeState, startTime, endTime }: Record<string, string>, now: number): [from: number, until: number] => {
  const today = new Date(now).setHours(0, 0, 0, 0)
  const month = new Date(today).setDate(1)
  if (startTime) return [Date.parse(startTime.replace(' ', 'T')), Date.parse(endTime!.replace(' ', 'T')) + 1000]
  return ({
    // Today, yesterday, this month, last month.
    1: [today, Infinity],
    2: [today - day, today],
    3: [month, Infinity],
    4: [new Date(month - day).setDate(1), month],
  } as Record<string, [number, number]>)[timeState!] ?? [0, Infinity]
}

const orders = (context: Context) => {
  const { mall, data, now } = context
  const promoter = promoterFor(context)
  const [from, until] = periodOf(data, now)
  const isWithin = ({ time }: { time: number }) => from <= time && time < until
  const found = ordersOf(mall, promoter).filter((row) => isWithin(row) && (!data.commissionState || String(row.state) === data.commissionState))
  return {
    spreaderOrderInfoVOList: found.map(orderRow),
    income: sumOf(found.filter(({ state }) => state !== CommissionState.Invalid)).toFixed(2),
    spreaderOrderNum: found.length,
    inviteNewSpreaderNum: guestsOf(mall, promoter.memberId).filter(isWithin).length,
  }
}

const guestRow = ({ memberName, memberMobile, time, earned }: Invitation) =>
  ({ memberName, memberMobile, createTime: timeText(time), ...earned && { commissionSum: earned.toFixed(2) } })

/** Returns the value by which the goods are sorted, in ascending order. */
const sortings: Record<string, (product: Product, sales: number) => number> = {
  [SpreaderSort.Sales]: (_, sales) => -sales,
  [SpreaderSort.PriceUp]: ({ price }) => price,
  [SpreaderSort.PriceDown]: ({ price }) => -price,
  [SpreaderSort.CommissionUp]: commissionOf,
  [SpreaderSort.CommissionDown]: (product) => -commissionOf(product),
}

const search = ({ mall, data, visitor }: Context) => {
  const weight = sortings[data.sort!]
  const found = promotable(mall, data.labelId).filter(({ goods }) => isFoundBy(goods, (data.goodsName ?? '').trim()))
  if (weight) found.sort((a, b) => weight(a.product, a.goods.sales) - weight(b.product, b.goods.sales))
  return paged(found, data, ({ product }) => promotedRow(mall, product.productId, promoterOf(mall, visitor?.memberId)))
}

const keyOf = (memberId: number) => Buffer.from(String(memberId)).toString('base64')

/** The shop of the promoter in the request, by default the member's own. */
const shopOf = (context: Context) => {
  const { mall, data } = context
  if (!data.spreaderMemberId) return promoterFor(context)
  const promoter = promoterOf(mall, readKey(data.spreaderMemberId))
  return promoter?.isSpreader ? promoter : refuse('该小店不存在')
}

const updateShop = (context: Context) => {
  const { data, mall } = context
  const promoter = promoterFor(context)
  const ids = data.productIds!.split(',').map(Number)
  if (!ids.every((id) => findProduct(mall, id))) refuse('商品不存在')
  const others = promoter.productIds.filter((id) => !ids.includes(id))
  promoter.productIds = data.isCollect === 'true' ? [...ids, ...others] : others
  return told(data.isCollect === 'true' ? '已加入我的小店' : '已移出小店')
}

/** Poster with which promoters invite others: warm colours and a light ring. */
const poster = () => png(300, 420, (x, y) => {
  const ring = Math.abs(Math.hypot(x - 150, y - 180) - 90) < 6
  return ring ? [255, 246, 235] : [255, 148 - y / 8, 60 + x / 12]
})

export const endpoints: Endpoints = {
  'GET v3/spreader/front/spreader/getInfo': ({ mall, member }) => infoOf(mall, member),
  'POST v3/spreader/front/spreader/addSpreader': ({ mall, member }) => {
    const { type, minAmount, minNum } = mall.promoterProgram
    const { buyAmount, buyNum } = purchasesOf(mall, member)
    if (type === SpreaderCondition.GiftPack || type === SpreaderCondition.Amount && buyAmount < minAmount || type === SpreaderCondition.Purchases && buyNum < minNum) refuse('暂未达到申请条件')
    Object.assign(recordOf(mall, member), { state: ApplicationState.InReview, failReason: undefined })
    return told('申请已提交，请等待审核')
  },
  'GET v3/spreader/front/spreader/gradeList': ({ data }) => paged(grades, data),

  'GET v3/spreader/front/spreaderOrderInfo/sumCommission': (context) => sumOf(ordersOf(context.mall, promoterFor(context)).filter(({ state }) => state === CommissionState.Settled)).toFixed(2),
  'GET v3/spreader/front/spreaderOrderInfo/list': orders,
  'GET v3/spreader/front/spreaderInvite/list': (context) => {
    const { mall, data } = context
    return paged(guestsOf(mall, promoterFor(context).memberId), data, (row) => {
      const further = guestsOf(mall, row.memberName)
      return { ...guestRow(row), inviteNum: further.length, spreaderInviteRelationVOList: further.map(guestRow) }
    })
  },

  'POST v3/spreader/front/spreader/pay/buyGiftBag': ({ mall, member }) => {
    const record = recordOf(mall, member)
    if (record.isSpreader) refuse('您已经是推手')
    const { paySn, amount } = openPayment(mall, member, Number(mall.settings.spreader_gift_bag_amount), {}, () => void makePromoter(record))
    return { paySn, needPay: amount, balanceAvailable: member.balance }
  },
  'POST v3/spreader/front/spreader/pay/doPay': ({ mall, member, data }) => pay(mall, member, findPayment(mall, data.paySn), data) ?? told('支付成功'),

  'GET v3/spreader/front/spreaderGoods/list': ({ mall, data, visitor }) => {
    const { list: goodsList, pagination } = paged(data.labelId ? promotable(mall, data.labelId) : [], data, ({ product }) =>
      promotedRow(mall, product.productId, promoterOf(mall, visitor?.memberId)))
    return { labelList: promoterLabels, goodsList, pagination }
  },
  'GET v3/spreader/front/spreaderGoods/searchList': search,
  'GET v3/spreader/front/spreaderGoods/detail': ({ mall, data }) => {
    const { product } = findProduct(mall, data.productId) ?? refuse('商品不存在')
    return { commission: commissionOf(product), stock: product.stock, productPrice: product.price }
  },
  'GET v3/spreader/front/spreaderGoods/share': ({ mall, member, data, origin }) => {
    const { goods, product } = findProduct(mall, data.productId) ?? refuse('商品不存在')
    const store = storeOf(mall, goods.storeId)
    return { shareLink: `${shareLink(origin, goods, product, store)}&u=${keyOf(member.memberId)}` }
  },
  'POST v3/spreader/front/spreaderShare/addRecord': () => undefined,
  'POST v3/spreader/front/spreaderShare/editRelation': ({ mall, member, data }) => bindGuest(mall, member, data.spreaderMemberId),

  'GET v3/spreader/front/spreaderStore/store': (context) => {
    const { mall, visitor, origin } = context
    const { memberId, productIds } = shopOf(context)
    const { memberAvatar, memberName, memberNickName } = mall.members.find((row) => row.memberId === memberId)!
    return {
      memberAvatar,
      memberName: memberNickName || memberName,
      goodsNumber: productIds.length,
      shareLink: `${origin}/extra/tshou/mShop/shareShop?u=${keyOf(memberId)}`,
      isSelf: visitor?.memberId === memberId,
    }
  },
  'GET v3/spreader/front/spreaderStore/list': (context) => {
    const { mall, data } = context
    const promoter = shopOf(context)
    return paged(Number(data.queryType) === ShopListType.Ranking ? ranking(mall, promoter) : promoter.productIds, data, (id) => promotedRow(mall, id, promoter))
  },
  'POST v3/spreader/front/spreaderStore/update': updateShop,

  'GET v3/spreader/front/problemCategory/list': ({ data }) => paged(problems, data, ({ categoryId, categoryName }) => ({ categoryId, categoryName })),
  'GET v3/spreader/front/problem/list': ({ data }) => paged(problems.find(({ categoryId }) => String(categoryId) === data.categoryId)?.list ?? [], data),
  'GET v3/spreader/front/problem/detail': ({ data, origin }) => {
    const problem = problems.flatMap(({ list }) => list).find(({ problemId }) => String(problemId) === data.problemId) ?? refuse('问题不存在')
    return { ...problem, problemReply: richText(problem.problemReply, origin) }
  },
  'GET v3/spreader/front/spreader/share/spreaderInvitePosters': () => plain(poster(), 'image/png'),
}

export const actions: Actions = {
  reviewPromoter: {
    label: '审核推手申请',
    fields: { memberId: '9', failReason: '' },
    run: (mall, { memberId, failReason }) => {
      const record = mall.promoters.find((row) => String(row.memberId) === memberId && row.state === ApplicationState.InReview) ?? refuse('没有待审核的申请')
      if (failReason) Object.assign(record, { state: ApplicationState.Refused, failReason })
      else makePromoter(record)
    },
  },
}

import { AfsType } from '@/api/codes/afterSale'
import { BillState } from '@/api/codes/bill'
import { OrderState } from '@/api/codes/business'
import { GoodsState, ShopType } from '@/api/codes/goods'
import { EnterType } from '@/api/codes/storeEntry'
import type { SellerOverviewData, SellerStoreDetail, SellerStoreSummary } from '@/api/workbench'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Order, Store } from '../records'
import { isOpen, lineOf } from '../rules/afterSaleMoves'
import { total } from '../rules/money'
import { currentOrders } from '../rules/orderMoves'
import { searchGoods } from '../rules/search'
import { topOf } from '../seed/categories'
import { regionPath } from '../seed/regions'
import { day } from '../time'
import { currentBills } from './bills'
import { isAllowed, ownStore } from './seller'

declare module '../mall' {
  interface Mall {
    /** Ids of sellers who have switched off the sound for new chat messages. */
    silentVendors: Set<number>
  }
}

export const seed = (mall: Mall) => void (mall.silentVendors = new Set())

const summary = (context: Context): SellerStoreSummary => {
  const { storeId, storeName, motif, isOwnStore, shopType, scores } = ownStore(context)
  const { member: { memberNickName, memberName } } = context.seller
  return {
    storeId, storeName, shopType,
    storeLogoUrl: `/images/store/${motif}.png`,
    vendorName: memberNickName || memberName,
    isOwnStore: isOwnStore ? 1 : 2,
    comprehensiveScore: ((scores.description + scores.service + scores.deliver) / 3).toFixed(1),
    descriptionScore: scores.description.toFixed(1),
    serviceScore: scores.service.toFixed(1),
    deliverScore: scores.deliver.toFixed(1),
  }
}

const categoriesOf = (mall: Mall, { storeId }: Store) =>
  [...new Set(searchGoods(mall, { storeId: String(storeId) }).map((goods) => topOf(goods).categoryName))]

/** Same-city stores belong to persons, the others to companies. */
const detail = (context: Context): SellerStoreDetail => {
  const store = ownStore(context)
  const isCompany = store.shopType === ShopType.Ordinary
  return {
    enterType: Number(isCompany ? EnterType.Company : EnterType.Person),
    enterTypeValue: isCompany ? '企业入驻' : '个人入驻',
    shopType: store.shopType,
    areaInfo: isCompany ? regionPath(store.adcode) : '',
    companyAddress: store.address,
    contactName: context.seller.member.memberNickName,
    contactPhone: context.seller.member.memberMobile,
    openTime: isCompany ? 3 : 1,
    businessLicenseImagePath: '/images/licence.png',
    personCardUpPath: isCompany ? '/mobile/pickup/person_card_up.png' : '',
    personCardDownPath: '/mobile/pickup/person_card_down.png',
    moreQualification1Path: isCompany ? '/images/banner/box-1.png' : '',
    moreQualification2Path: isCompany ? '/images/banner/box-2.png' : '',
    storeName: store.storeName,
    storeGradeName: isCompany ? '金牌店铺' : '普通店铺',
    billCycle: isCompany ? '每周结算' : '',
    storeGoodsCateVOList: categoriesOf(context.mall, store).map((goodsCateName) => ({ goodsCateName })),
  }
}

/** Orders that were paid between `from` and `until` days ago. */
const paidBetween = (orders: Order[], now: number, from: number, until = 0) =>
  orders.filter(({ paidAt = 0 }) => paidAt > now - from * day && paidAt <= now - until * day)

const figuresOf = (orders: Order[], storeId: number, daysAgo: number) => {
  const amount = total(orders.map(({ sums }) => sums.total))
  const buyers = new Set(orders.map(({ memberId }) => memberId)).size
  const visitorNum = 120 + storeId * (daysAgo + 3) % 90 + orders.length * 6
  return {
    orderPayNum: orders.length,
    orderPayAmount: amount.toFixed(2),
    orderPayAtv: (amount / (buyers || 1)).toFixed(2),
    visitorNum,
    viewNum: visitorNum * 4 + daysAgo,
    newMemberNum: 6 + storeId % 5 - daysAgo,
    goodsVisitorNum: Math.round(visitorNum * 0.8),
    goodsViewNum: visitorNum * 3 + 11,
    newGoodsNum: daysAgo ? 1 : 2,
  }
}

/** Figures for the seller's home page. "Today" means the last 24 hours, so that there are figures just after midnight, too. */
const overview = ({ mall, seller, now }: Context): SellerOverviewData => {
  const orders = currentOrders(mall).filter(({ storeId }) => storeId === seller.storeId)
  const isOurs = (row: Mall['afterSales'][number]) => row.type === AfsType.Return && lineOf(mall, row).order.storeId === seller.storeId
  return {
    sellerWaitDeal: {
      deliverOrderNum: orders.filter(({ state }) => state === OrderState.ToShip).length,
      orderReturnNum: mall.afterSales.filter((row) => isOpen(row) && isOurs(row)).length,
      sysLowerGoodsNum: mall.goods.filter(({ storeId, state }) => storeId === seller.storeId && state === GoodsState.TakenDown).length,
      confirmBillNum: currentBills(mall).filter(({ storeId, state }) => storeId === seller.storeId && state === BillState.ToConfirm).length,
    },
    sellerSummary: {},
    sellerTodaySummary: figuresOf(paidBetween(orders, now, 1), seller.storeId, 0),
    sellerYesterdaySummary: figuresOf(paidBetween(orders, now, 2, 1), seller.storeId, 1),
  }
}

/** Two lists of the best-selling goods of the last 24 hours: the ten with the highest sales amount, and the ten with the most pieces sold. */
const rank = (context: Context) => {
  const { mall, seller, now } = context
  if (!isAllowed(seller, 'statistics')) refuse('您没有查看统计的权限')
  const lines = paidBetween(mall.orders.filter(({ storeId }) => storeId === seller.storeId), now, 1).flatMap((order) => order.lines)
  const rows = [...new Set(lines.map(({ goodsId }) => goodsId))].map((goodsId) => {
    const sold = lines.filter((line) => line.goodsId === goodsId)
    const { productImage: goodsImage, goodsName } = sold[0]
    return { goodsImage, goodsName, saleAmount: total(sold.map(({ paid }) => paid)), saleNum: sold.reduce((sum, { num }) => sum + num, 0) }
  })
  const best = (by: 'saleAmount' | 'saleNum') => [...rows].sort((one, other) => other[by] - one[by]).slice(0, 10)
  return { goodsSaleAmountList: best('saleAmount'), goodsSaleNumList: best('saleNum') }
}

export const endpoints: Endpoints = {
  'GET v3/seller/seller/store/indexStoreInfor': summary,
  'GET v3/seller/seller/store/detail': detail,
  'GET v3/statistics/seller/overview/analysis/presentData': overview,
  'GET v3/statistics/seller/present/analysis/presentData': rank,
  'POST v3/helpdesk/seller/sound/setting/isOpen': ({ mall, seller }) => ({ isOpen: mall.silentVendors.has(seller.vendorId) ? 0 : 1 }),
  'POST v3/helpdesk/seller/sound/setting/update': ({ mall, seller, data }) => {
    if (data.isOpen === '1') mall.silentVendors.delete(seller.vendorId)
    else mall.silentVendors.add(seller.vendorId)
    return told('设置成功')
  },
}

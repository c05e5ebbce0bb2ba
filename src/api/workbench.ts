import type { Id, Money, ShopType } from '@/api/goods'
import type { StoreOwner } from '@/api/seller'
import { act, ask } from '@/utils/request'

export interface SellerStoreSummary {
  storeId: number
  storeName: string
  storeLogoUrl?: string
  /** Name of the logged-in seller account. */
  vendorName?: string
  isOwnStore: StoreOwner
  shopType: ShopType
  comprehensiveScore?: Id
  descriptionScore?: Id
  serviceScore?: Id
  deliverScore?: Id
}
export const indexStoreInfor = () => ask<SellerStoreSummary>({ url: 'v3/seller/seller/store/indexStoreInfor' })

/** Data from the store's application. Pictures are URLs. */
export interface SellerStoreDetail {
  /** An `EnterType`, as number. */
  enterType?: number
  enterTypeValue?: string
  shopType?: ShopType
  areaInfo?: string
  companyAddress?: string
  contactName?: string
  contactPhone?: string
  /** Number of years for which the store may sell in the mall. */
  openTime?: Id
  businessLicenseImagePath?: string
  personCardUpPath?: string
  personCardDownPath?: string
  moreQualification1Path?: string
  moreQualification2Path?: string
  moreQualification3Path?: string
  storeName?: string
  storeGradeName?: string
  billCycle?: string
  storeGoodsCateVOList?: { goodsCateName: string }[]
}
export const sellerStoreDetail = () => ask<SellerStoreDetail>({ url: 'v3/seller/seller/store/detail' })

export type Figures = Partial<Record<string, Id>>

export interface SellerOverviewData {
  /** Tasks that wait for the seller: how many there are of each kind. */
  sellerWaitDeal?: { deliverOrderNum?: Id, orderReturnNum?: Id, sysLowerGoodsNum?: Id, confirmBillNum?: Id }
  sellerSummary?: Figures
  sellerTodaySummary?: Figures
  sellerYesterdaySummary?: Figures
}
export const sellerOverview = () => ask<SellerOverviewData>({ url: 'v3/statistics/seller/overview/analysis/presentData' })

export interface RankedGoods { goodsImage: string, goodsName: string, saleAmount: Money, saleNum: Id }
/** Today's best sellers, by amount and by pieces. */
export const goodsSaleRank = () =>
  ask<{ goodsSaleAmountList: RankedGoods[], goodsSaleNumList: RankedGoods[] }>({ url: 'v3/statistics/seller/present/analysis/presentData' })

/** Whether a sound announces new chat messages. */
export const soundSetting = () => ask<{ isOpen: number | boolean } | undefined>({ url: 'v3/helpdesk/seller/sound/setting/isOpen', method: 'POST' })
export const updateSoundSetting = (isOpen: 0 | 1) => act({ url: 'v3/helpdesk/seller/sound/setting/update', data: { isOpen } })

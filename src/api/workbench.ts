import type { Id, Money } from '@/api/goods'
import { act, ask } from '@/utils/request'

/** The seller's store in short. */
export interface SellerStoreSummary {
  storeId: number
  storeName: string
  storeLogoUrl?: string
  /** Of the account that asks. */
  vendorName?: string
  /** 1 is the mall's own, 2 has entered the mall. */
  isOwnStore: number
  /** 2 is a same-city store. */
  shopType: number
  comprehensiveScore?: Id
  descriptionScore?: Id
  serviceScore?: Id
  deliverScore?: Id
}
export const indexStoreInfor = () => ask<SellerStoreSummary>({ url: 'v3/seller/seller/store/indexStoreInfor' })

/** What the store told when it entered the mall. Pictures are addresses. */
export interface SellerStoreDetail {
  /** 1 is a company. */
  enterType?: Id
  enterTypeValue?: string
  shopType?: Id
  areaInfo?: string
  companyAddress?: string
  contactName?: string
  contactPhone?: string
  /** Years. */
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
  /** What waits for the seller. */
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

/** Whether a new chat message rings. */
export const soundSetting = () => ask<{ isOpen: number | boolean } | undefined>({ url: 'v3/helpdesk/seller/sound/setting/isOpen', method: 'POST' })
export const updateSoundSetting = (isOpen: 0 | 1) => act({ url: 'v3/helpdesk/seller/sound/setting/update', data: { isOpen } })

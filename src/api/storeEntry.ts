import type { PayInfo, PayLaunchData, PayMethod } from '@/api/business'
import type { Id, Money } from '@/api/goods'
import { act, ask, askList } from '@/utils/request'
import type { ApplyStep } from './codes/storeEntry'

export * from './codes/storeEntry'

export interface DictEntry { dictKey: string, dictValue: string }
export const shopTypes = () => askList<DictEntry>({ url: 'v3/system/seller/dictData/list', data: { dictCode: 'shop_type' } })

/** Numbers of years for which an applicant can open a store. */
export const openTimes = () => askList<number>({ url: 'v3/seller/seller/apply/openTime' })

export interface CategoryNode { categoryId: Id, categoryName: string, children?: CategoryNode[] }
export const applicationCategories = () => askList<CategoryNode>({ url: 'v3/goods/seller/goodsCategory/getCateList' })

/** Fields shared by new and sent applications. Each picture has two fields. The field whose name ends in "Path" contains the URL. The other field contains the path on the server. */
interface Answers {
  /** Set if a refused application is sent again. */
  storeId?: Id
  /** An `EnterType`; the server sends a number. */
  enterType: Id
  /** A `ShopType`. Same-city stores also need coordinates. */
  shopType: Id
  areaInfo: string
  companyProvinceCode: string
  companyCityCode: string
  companyAreaCode: string
  companyAddress: string
  latitude?: Id
  longitude?: Id
  contactName: string
  contactPhone: string
  companyName?: string
  moreQualification1?: string
  moreQualification1Path?: string
  moreQualification2?: string
  moreQualification2Path?: string
  moreQualification3?: string
  moreQualification3Path?: string
  personCardUp: string
  personCardUpPath: string
  personCardDown: string
  personCardDownPath: string
  storeName: string
  storeGradeId: Id
  storeGradeName: string
  applyYear: Id
}

/** `goodsCategoryIds` are paths such as "1-12-105", joined by ",". */
export type Application = Answers & { businessLicenseImage?: string, goodsCategoryIds: string, goodsCategoryKeys?: string }
export const saveApply = (data: Application) => act({ url: 'v3/seller/seller/apply/saveApply', data })

export interface ApplyDetail extends Answers {
  businessLicenseImage?: string
  businessLicenseImagePath?: string
  storeGoodsCateVOList: { goodsCategoryId1: Id, goodsCategoryId2: Id, goodsCategoryId3: Id }[]
}
export const applyDetail = () => ask<ApplyDetail>({ url: 'v3/seller/seller/apply/applyDetail' })

export interface ApplyProgress {
  applyStep: ApplyStep
  stateValue: string
  gradeName: string
  price: Money
  applyYear: Id
  payAmount: Money
  paySn: string
  storeGoodsCateVOList?: { goodsCateName: string, scaling?: Id }[]
  refuseReason?: string
  auditInfo?: string
}
/** Set `mayBeEmpty` if the member may not have sent an application yet. */
export const applyProgress = (mayBeEmpty?: boolean) => ask<ApplyProgress>({ mayBeEmpty, url: 'v3/seller/seller/apply/process' })

export const payEntry = (data: { payType: string, payMethod: PayMethod } & Pick<PayInfo, 'paySn'>) =>
  act<PayLaunchData | undefined>({ url: 'v3/seller/seller/pay/registerPay', data })

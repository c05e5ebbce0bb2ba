/**
 * What the mall knows: plain records with fields of their own, from which the areas' endpoints build
 * the rows that the app reads. Money is in yuan, times are milliseconds of the mall's clock.
 */
export type ShopType = 1 | 2

export interface Address {
  addressId: number
  memberId: number
  memberName: string
  telMobile: string
  addressAll: string
  subAddress: string
  detailAddress: string
  provinceCode: string
  cityCode: string
  districtCode: string
  latitude: number
  longitude: number
  isDefault: 0 | 1
}

export interface Category {
  categoryId: number
  /** 0 for a top category. */
  pid: number
  grade: 1 | 2 | 3
  categoryName: string
  shopType: ShopType
  /** A motif of the pictures. */
  motif: string
}

export interface Brand { brandId: number, brandName: string, brandInitial: string, brandDesc: string, motif: string }

export interface Store {
  storeId: number
  storeName: string
  shopType: ShopType
  isOwnStore: boolean
  motif: string
  followNumber: number
  scores: { description: number, service: number, deliver: number }
  phone: string
  latitude: number
  longitude: number
  address: string
  /** Same-city stores: 2 pickup, 3 delivery. */
  deliveryMethods: (1 | 2 | 3)[]
  /** Opening hours by weekday (1 to 7); none means always open. */
  hours?: { weeks: number[], from: string, to: string }[]
  isClosed?: boolean
  /** Takes orders while it is closed, for a later time. */
  takesLateOrders?: boolean
  minDeliveryPrice: number
  deliveryFee: number
  selfAmountLimit: number
  notice: string
  /** The store's own shelves. */
  labels: { innerLabelId: number, innerLabelName: string, children?: { innerLabelId: number, innerLabelName: string }[] }[]
}

export interface Spec { specId: number, specName: string, values: { specValueId: number, specValue: string, image?: string }[] }

/** One buyable product (SKU) of a goods. */
export interface Product {
  productId: number
  specValueIds: number[]
  price: number
  marketPrice?: number
  superPrice?: number
  stock: number
}

/** How virtual goods are used. */
export interface VerifyInfo {
  isNeedVerify: 0 | 1
  effectiveType: 1 | 2 | 3
  effectiveHour?: number
  effectivePeriod: 1 | 2 | 3 | 4
  effectiveDay?: number
  effectiveStartTime?: string
  effectiveEndTime?: string
  afterSaleService: 0 | 1
  isAutoRefund: 0 | 1
}

export interface Goods {
  goodsId: number
  storeId: number
  goodsName: string
  goodsBrief: string
  categoryId: number
  brandId?: number
  motif: string
  /** Picture addresses; the first is the main one. */
  images: string[]
  video?: string
  details: string
  parameters: [name: string, value: string][]
  specs: Spec[]
  products: Product[]
  /** 3 on sale; anything else is off sale. */
  state: number
  sales: number
  isVirtual: boolean
  verify?: VerifyInfo
  singleOrderLimit?: number
  memberLimit?: number
  freight: number
  /** Districts (twelve digits) that it is not sent to. */
  undeliverable?: string[]
  /** Needed from the buyer of virtual goods. */
  reserve?: { reserveInfoId: number, reserveName: string, reserveType: 1 | 2 | 3 | 4 | 5, isRequired: 0 | 1 }[]
  innerLabelIds: number[]
  onlineTime: number
}

/** 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
export type PromotionType = 102 | 103 | 104 | 105
export interface Activity {
  promotionId: number
  promotionType: PromotionType
  goodsId: number
  startTime: number
  endTime: number
  price: number
  /** What only one kind has: deposits, levels, teams, sold shares. */
  extra: Record<string, unknown>
}

/** 1 amount off, 2 discount, 3 random amount, 4 freight. */
export interface Coupon {
  couponId: number
  name: string
  couponType: 1 | 2 | 3 | 4
  /** 0 is the mall's own. */
  storeId: number
  value: number
  /** Least sum of the goods. */
  limit: number
  startTime: number
  endTime: number
  remain: number
  perMember: number
  rules?: string
  isAutomatic?: boolean
}
export interface MemberCoupon { couponCode: string, couponId: number, memberId: number, receivedAt: number, usedAt?: number, orderSn?: string }

export interface CartLine {
  cartId: number
  memberId: number
  productId: number
  buyNum: number
  isChecked: boolean
  addedAt: number
}

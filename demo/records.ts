import type { AfsType, AfterSaleState } from '@/api/codes/afterSale'
import type { AnswerState } from '@/api/codes/answer'
import type { DeliverMethod, DepositState, OrderState, PayState, ReserveType, RiderState, StockState } from '@/api/codes/business'
import type { EffectivePeriod, EffectiveType, GoodsState, PromotionType, ShopType } from '@/api/codes/goods'
import type { MsgType, UserType } from '@/api/codes/helpdesk'
import type { BagPrizeType, LiveState } from '@/api/codes/live'
import type { CouponType } from '@/api/codes/promotion'
import type { TimePeriodType } from '@/api/codes/seller'
import type { AuditState, GoodsSource } from '@/api/codes/sellerGoods'
import type { PermissionState, VideoType, WorkState } from '@/api/codes/works'

/**
 * Records of the demo server's state. The endpoints convert them to the rows that the app reads.
 * Money is in yuan, times are in milliseconds of the server's clock.
 */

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
  /** Name of the motif in its pictures. */
  motif: string
  /** Banners of a top category, in one of three formats: a list, a list as JSON text, or a single URL. */
  mobileImage?: string | Banner[]
}
export interface Banner { imgUrl: string, link_type: string, link_value: string, info?: Record<string, unknown> }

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
  /** Six-digit code of its district. */
  adcode: string
  address: string
  deliveryMethods: DeliverMethod[]
  /** Delivery range in metres. */
  deliveryRange: number
  /** Opening hours by weekday (1 Monday to 7); undefined means always open. Only for display: `isClosed` decides. */
  hours?: { weeks: number[], from: string, to: string }[]
  isClosed?: boolean
  /** Takes orders while it is closed, for a later time. */
  takesLateOrders?: boolean
  /** Format of the delivery and pickup times that buyers can choose at the checkout; undefined for no choice. */
  deliverySlots?: TimePeriodType
  pickupSlots?: TimePeriodType
  minDeliveryPrice: number
  deliveryFee: number
  /** From this sum on the delivery is free. */
  freeDeliveryFrom?: number
  selfAmountLimit: number
  /** The store's live room, which is running or announced. */
  live?: { liveId: number, liveState: typeof LiveState['Announced' | 'Live'] }
  sales: number
  notice: string
  /** Shelves: the store's own categories for its goods. */
  labels: { innerLabelId: number, innerLabelName: string, children?: { innerLabelId: number, innerLabelName: string }[] }[]
}

export interface Spec { specId: number, specName: string, values: { specValueId: number, specValue: string, image?: string, images?: string[] }[] }

/** One buyable product (SKU) of a goods. */
export interface Product {
  productId: number
  specValueIds: number[]
  price: number
  marketPrice?: number
  superPrice?: number
  stock: number
  /** Data that only the store sees. */
  sheet?: ProductSheet
}
export interface ProductSheet {
  costPrice: number
  weight: number
  length: number
  width: number
  height: number
  productStockWarning?: number
  productCode: string
  barCode: string
}

/** Rules for using virtual goods. */
export interface VerifyInfo {
  isNeedVerify: 0 | 1
  effectiveType: EffectiveType
  effectiveHour?: number
  effectivePeriod: EffectivePeriod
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
  /** Picture URLs; the first is the main picture. */
  images: string[]
  video?: string
  details: string
  parameters: [name: string, value: string][]
  specs: Spec[]
  products: Product[]
  state: GoodsState
  isDeleted?: boolean
  /** Pieces sold. `virtualSales` is added to the number that buyers see. */
  sales: number
  virtualSales?: number
  isVirtual: boolean
  verify?: VerifyInfo
  singleOrderLimit?: number
  memberLimit?: number
  freight: number
  /** Codes (twelve digits) of districts to which the goods can't be sent. */
  undeliverable?: string[]
  /** Fields that the buyer of virtual goods has to fill in. */
  reserve?: { reserveInfoId: number, reserveName: string, reserveType: ReserveType, isRequired: 0 | 1 }[]
  innerLabelIds: number[]
  onlineTime: number
  /** Leaves the price out of the goods' rows, so that cards have to use the product's price. */
  hidesPrice?: boolean
  /** Data that only the store and the mall's staff see. */
  sheet?: GoodsSheet
}
export interface GoodsSheet {
  auditState?: AuditState
  /** Reason why the goods were refused or taken off sale. */
  reason?: string
  comment?: string
  isLocked?: boolean
  /** Missing for the store's own goods. */
  source?: GoodsSource
  supplierGoodsId?: number
  freightId?: number
  isVatInvoice?: boolean
  isNotRecommended?: boolean
  labelIds?: number[]
  /** Templates shown above and below the details. */
  templateIds?: [top?: number, bottom?: number]
  parameterGroup?: { groupId: number, values: { parameterId: number, parameterValue: string }[] }
  /** Products that the store has taken off sale. */
  offProducts?: Product[]
}

interface Campaign {
  promotionId: number
  goodsId: number
  /** Start and end move on with the server's clock, so that a running promotion still runs hours later. */
  startTime: number
  endTime: number
  price: number
  /** Most pieces a member may buy; 0 is no limit. */
  buyLimit: number
  sold: number
}
export interface GroupBuying extends Campaign {
  promotionType: typeof PromotionType.GroupBuying
  size: number
  /** Price for a team's first member if `leaderIsPromotion` is 1. */
  leaderPrice: number
  leaderIsPromotion: 0 | 1
  teams: Team[]
}
export interface Presale extends Campaign {
  promotionType: typeof PromotionType.Presale
  /** Without a deposit the whole price is paid at once. */
  deposit?: number
  /** Amount that the deposit counts for when the balance is paid. */
  depositWorth?: number
}
export interface Seckill extends Campaign { promotionType: typeof PromotionType.Seckill, stock: number }
export interface LadderGroup extends Campaign { promotionType: typeof PromotionType.LadderGroup, deposit: number, levels: { people: number, price: number }[] }
export type Activity = GroupBuying | Presale | Seckill | LadderGroup
export type ActivityType = Activity['promotionType']

/** People who buy together; the first is the leader. */
export interface Team { spellTeamId: number, endTime: number, members: { memberId?: number, memberName: string, memberAvatar: string }[] }

/** A store's reduction: an amount off (201 once, 202 for each full sum), or a discount (203 by sum, 204 by pieces). */
export interface Reduction {
  promotionId: number
  promotionType: 201 | 202 | 203 | 204
  storeId: number
  promotionName: string
  /** From `full` yuan (204: pieces) on: `off` yuan less, or for 203 and 204 a price of `off` tenths, such as 9.5. */
  levels: { full: number, off: number }[]
  /** Goods with the reduction; undefined means all goods of the store. */
  goodsIds?: number[]
  /** Free gift from this sum on. */
  gift?: { full: number, productId: number }
}

export interface Coupon {
  couponId: number
  name: string
  couponType: CouponType
  /** 0 for coupons of the mall. */
  storeId: number
  /** Amount in yuan. Discount: the tenths of the price to pay, such as 8.5. Freight: 0 covers the whole freight. */
  value: number
  /** Highest random amount; `value` is the lowest. */
  randomMax?: number
  /** Minimum sum of the goods. */
  limit: number
  startTime: number
  endTime: number
  /** Number of coupons issued, and number still available. */
  issued: number
  remain: number
  /** Maximum number per member; 0 is no limit. */
  perMember: number
  /** Goods or categories for which the coupon is valid. */
  goodsIds?: number[]
  categoryIds?: number[]
  rules?: string
  isAutomatic?: boolean
  /** Id of a same-city store, which adds the coupon's goods to an order for free. */
  freeFor?: number
  /** Error message for receiving the coupon, which is still shown but no longer available. */
  refusal?: string
}
export interface MemberCoupon {
  couponCode: string
  couponId: number
  memberId: number
  receivedAt: number
  usedAt?: number
  orderSn?: string
  /** The amount drawn of a random coupon. */
  value?: number
}

export interface CartLine {
  cartId: number
  memberId: number
  productId: number
  buyNum: number
  isChecked: boolean
  addedAt: number
  /** The price that the buyer has seen last. */
  shownPrice: number
  /** Reduction that the buyer has chosen for this line. By default the store's first one applies. */
  reductionId?: number
  liveId?: number
}

export interface Review {
  reviewId: number
  productId: number
  memberName: string
  memberAvatar: string
  score: number
  content: string
  images: string[]
  createTime: number
  replyContent: string
}

export interface Rank {
  rankId: number
  rankName: string
  typeId: number
  typeName: string
  /** A top category. */
  categoryId: number
  description: string
  /** The best goods first. */
  goodsIds: number[]
}

/** A line of an order. Later price changes of the goods don't affect it. */
export interface OrderLine {
  orderProductId: number
  goodsId: number
  productId: number
  goodsName: string
  productImage: string
  specValues: string
  price: number
  num: number
  isGift?: boolean
  /** Amount paid for the line after all reductions. No more than this can be refunded. */
  paid: number
  /** Number of pieces already sent. */
  shipped: number
  /** Number of pieces refunded before they were sent. */
  refunded?: number
  /** Sold for a supplier, who also sends the goods. */
  isConsigned?: boolean
  /** The line's after-sale request. `button`: 301, 401 refund in progress, 402 refunded, 403 exchange in progress, 404 exchanged. */
  afs?: { afsSn: string, button: 301 | 401 | 402 | 403 | 404, label: string, stateText: string }
}

/** Reductions and fees of an order, in yuan. */
export interface OrderSums {
  goodsAmount: number
  fullDiscount: number
  storeVoucher: number
  platformVoucher: number
  integralCash: number
  /** Freight, or a same-city store's delivery fee, before freight coupons. */
  originalFee: number
  freightVoucher: number
  total: number
}

export interface Parcel {
  deliverId: number
  /** Undefined if the store delivers itself: then name and number are those of the delivering person. */
  expressCode?: string
  expressName: string
  expressNumber: string
  /** The carrier has issued the number (electronic waybill). */
  isWaybill?: boolean
  sentAt: number
  lines: { orderProductId: number, num: number }[]
}

/** State of a delivery for which a rider has been called. */
export type RiderStep = Exclude<RiderState, typeof RiderState.None>
export interface Rider {
  state: RiderStep
  /** Time at which the rider reached each state. */
  times: Partial<Record<RiderStep, number>>
  name: string
  phone: string
  /** Doesn't change state with time, only by an action of the page "/demo". */
  waits?: boolean
}

/** A member's order at one store. A checkout creates one order per store, with the same `parentSn` and `paySn`. */
export interface Order {
  orderId: number
  orderSn: string
  parentSn: string
  paySn: string
  memberId: number
  storeId: number
  state: OrderState
  /** 0: an ordinary order. */
  type: 0 | ActivityType
  lines: OrderLine[]
  sums: OrderSums
  deliverMethod: DeliverMethod
  receiver?: Pick<Address, 'addressId' | 'memberName' | 'telMobile' | 'addressAll' | 'subAddress' | 'detailAddress' | 'districtCode' | 'latitude' | 'longitude'>
  createdAt: number
  paidAt?: number
  sentAt?: number
  doneAt?: number
  endedAt?: number
  /** Time at which the order is cancelled if it is still unpaid. */
  payUntil: number
  /** Responses give only the time of the cancellation, not the remaining seconds. */
  hidesTimeLeft?: boolean
  /** When a sent order counts as received. */
  receiveUntil?: number
  refuseReason?: string
  refuseRemark?: string
  /** Only for same-city and pickup orders. */
  stockState?: StockState
  rider?: Rider
  /** Delivered by the store's own staff. */
  isSelfDelivery?: boolean
  courier?: { name: string, phone: string }
  /** Amounts by which the store has lowered the price and the fee after the order was placed; negative if raised. */
  lowered?: { goods: number, fee: number }
  /** Pickup or delivery time that the buyer has booked. */
  pickupTime?: string
  isBooked?: boolean
  pickupMobile?: string
  pickupCode?: string
  pointId?: number
  parcels: Parcel[]
  isEvaluated?: boolean
  /** Verified uses of the pickup code: by whom, when, and for what. */
  verifications?: { by: string, time: number, text: string }[]
  lockState: 0 | 1 | 2
  remark: string
  invoiceId?: number
  /** Points spent. */
  integral: number
  couponCodes: string[]
  liveId?: number
  /** Team that the order joins; undefined opens a new team. */
  spellTeamId?: number
  /** Time until which a paid order waits for its team to be full. */
  teamUntil?: number
  reserve: { reserveNameId: number, reserveName: string, reserveType: number, isRequired: 0 | 1, reserveValue: string }[]
  deposit?: {
    stage: DepositState
    /** Deposit for all pieces. */
    amount: number
    /** Amount that the deposit counts for when the balance is paid. */
    worth: number
    /** Full price of one piece. */
    price: number
    paidAt?: number
    balanceFrom: number
    balanceUntil: number
    isRefundable: boolean
    promotionId: number
    ladderLevel?: number
  }
  /** Set if the store has placed the order for the buyer, as a replacement or a gift. */
  supplement?: { storeRemark: string, supplementRemark: string, showPayTime: boolean, showRefundButton: boolean, refusal?: string }
  /** Period in which virtual goods can be used. */
  validFrom?: number
  validUntil?: number
  isDeleted?: boolean
}

/** Something to be paid: an order, a membership, a recharge. */
export interface Payment {
  paySn: string
  memberId: number
  amount: number
  state: PayState
  /** True until the first status request, which is answered as if the order were still being created. */
  isFresh: boolean
  /** Why it can't be paid. */
  failure?: string
  /** State of the error response. */
  failureState?: typeof AnswerState.RegionNotServed
  payUntil: number
  liveId?: number
  /** Id of the order check before the order was submitted. An id can be used only once. */
  checkId?: string
  method?: string
  tradeSn?: string
  onPaid: () => void
}

/** Address to which buyers return goods. */
export interface ReturnAddress { addressId: number, storeId: number, contactName: string, telphone: string, areaInfo: string, address: string }

/** A buyer's request to refund, return or exchange a line of an order. */
export interface AfterSale {
  afsSn: string
  orderSn: string
  orderProductId: number
  memberId: number
  type: AfsType
  state: AfterSaleState
  num: number
  /** Amount to refund. */
  amount: number
  reason: string
  description: string
  images: string[]
  /** Pickup by a courier; undefined if the buyer sends the goods. Without a `code`, no courier is available. */
  courier?: { code?: string, from: string, until: string, addressId: number }
  /** The store organises the return itself. */
  isSentFor?: true
  storeRemark?: string
  platformRemark?: string
  /** Address to which the goods have to be returned. */
  returnTo?: ReturnAddress
  parcel?: Pick<Parcel, 'expressCode' | 'expressName' | 'expressNumber' | 'sentAt'> & { fee: number }
  /** Time at which the request moves to its next state by itself. */
  deadline?: number
  /** Doesn't change state with time, only by an action of the page "/demo". */
  waits?: boolean
  log: { state: AfterSaleState, time: number }[]
}

/** Somebody who publishes works and live rooms. The id is that of the member account. */
export interface Author {
  authorId: number
  memberName: string
  memberNickname: string
  memberAvatar: string
  backgroundImage: string
  introduction: string
  permissionState: PermissionState
  /** Comment of the reviewer. */
  remark: string
  /** Reason why publishing or live rooms are restricted. */
  forbidReason: string
  /** 1 may start live rooms. */
  liveState: 0 | 1
  /** Store whose goods the author shows and whose live rooms the author hosts. */
  storeId?: number
  /** Time at which the author last read the new comments. */
  readAt?: number
  /** Initial numbers of fans and likes. Those given by members are added. */
  earlierFans: number
  earlierLikes: number
}

/** A short video or an article. */
export interface Work {
  videoId: number
  authorId: number
  videoType: VideoType
  videoName: string
  introduction: string
  labelId: number
  themeId?: number
  /** Pictures with their sizes in px, the cover first. */
  images: { path: string, width: number, height: number }[]
  videoPath: string
  /** An article's text. */
  content: string
  goodsIds: number[]
  state: WorkState
  remark: string
  createTime: number
  clickNum: number
  earlierLikes: number
  /** Clicks on the linked goods, by goods id. */
  goodsClicks: Record<number, number>
}

/** A live room. */
export interface Live {
  liveId: number
  /** Undefined: viewers can't follow, like or comment. */
  authorId?: number
  /** Undefined: the room has no goods and no customer service. */
  storeId?: number
  shopType: ShopType
  liveName: string
  liveCover: string
  liveNotice: string
  labelId: number
  liveState: LiveState
  isBanned?: boolean
  forbidReason?: string
  trailerTime?: number
  startTime?: number
  endTime?: number
  /** Stream URLs, the best first. Some may not work. */
  streams: string[]
  /** URLs of the replay's parts. */
  replays: string[]
  goodsIds: number[]
  /** Goods that the host is showing now. */
  linkedGoodsId?: number
  /** Goods whose share for this room is sold out. */
  soldOutIds?: number[]
  hasSlideshow: boolean
  viewingNum: number
  popularityNum: number
}

export interface Member {
  memberId: number
  memberName: string
  memberNickName: string
  memberTrueName: string
  /** Empty if no phone number is bound. */
  memberMobile: string
  memberEmail: string
  memberAvatar: string
  memberBirthday: string
  /** 0 unknown, 1 man, 2 woman. */
  gender: number
  /** Empty if no password is set. */
  loginPassword: string
  payPassword: string
  balance: number
  /** Points. */
  integral: number
  growth: number
  /** End of the paid membership, past or future. */
  superUntil?: number
  /** Open ids of the linked accounts. */
  wechat?: string
  apple?: string
  /** Number in the badge of the tab "我的". */
  myTabBadgeCount?: number
  /** Has to bind a phone number before the login succeeds. */
  mustBindMobile?: boolean
}

/** A member's seller account: staff of a store, manager of pickup points, or an applicant. */
export interface Vendor {
  vendorId: number
  memberId: number
  /** Absent until the store is open. */
  storeId?: number
  /** Menus and, behind ":", their actions: 'order:order_lists,service im'. */
  resources: string
  /** 0 never applied, above 0 the application's step, absent for an open store. */
  applyState?: number
  pointIds?: number[]
  /** Can't switch back to the buyer's side. */
  staysSeller?: boolean
  isClosedOnPhones?: boolean
}

/** The logged-in seller. `storeId` is 0 for applicants, who have no store yet. */
export interface SellerSession extends Vendor {
  member: Member
  storeId: number
}

export interface ChatMessage {
  msgId: number
  memberId: number
  /** 0 for the mall's customer service. */
  storeId: number
  /** Service agent who wrote the message or handles the conversation. */
  vendorId: number
  /** Who wrote the message. */
  userType: UserType
  msgType: MsgType
  /** JSON text. Its format depends on `msgType`. */
  msgContent: string
  /** 1 read by the other side, 2 not yet. */
  msgState: 1 | 2
  addTime: number
}

/** A draw that a live room's viewers can join until it ends. */
export interface LuckyBag {
  bagId: number
  liveId: number
  bagName: string
  prizeType: BagPrizeType
  prizeName?: string
  mainImage?: string
  otherContent?: string
  /** Conditions for joining: follow the host, write this comment. */
  mustFollow?: boolean
  comment?: string
  endTime: number
  /** Members who take part. */
  joined: number[]
  isDrawn?: boolean
  /** If true, nobody wins; otherwise all participants win. */
  isEmpty?: boolean
}

export interface Prize {
  id: number
  memberId: number
  bagId: number
  wonAt: number
  cashUntil: number
  redeemedAt?: number
  receiver?: string
  expressNumber?: string
}

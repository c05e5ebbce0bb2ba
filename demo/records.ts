import type { AfsType, AfterSaleState } from '@/api/codes/afterSale'
import type { AnswerState } from '@/api/codes/answer'
import type { DeliverMethod, DepositState, OrderState, PayState, ReserveType, RiderState, StockState } from '@/api/codes/business'
import type { EffectivePeriod, EffectiveType, GoodsState, PromotionType, ShopType } from '@/api/codes/goods'
import type { MsgType, UserType } from '@/api/codes/helpdesk'
import type { BagPrizeType, LiveState } from '@/api/codes/live'
import type { CouponType } from '@/api/codes/promotion'
import type { TimePeriodType } from '@/api/codes/seller'
import type { AuditState, GoodsSource } from '@/api/codes/sellerGoods'
import type { ApplyStep } from '@/api/codes/storeEntry'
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
  /** Subject of the pictures, such as "phone": a name from `pictures/motifs`. */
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
  /** Six-digit code of the store's district. */
  adcode: string
  address: string
  deliveryMethods: DeliverMethod[]
  /** Delivery range in metres. */
  deliveryRange: number
  /** Opening hours by weekday (1 is Monday); undefined for always open. They are only displayed: `isClosed` closes the store. */
  hours?: { weeks: number[], from: string, to: string }[]
  isClosed?: boolean
  /** The store also accepts orders outside its opening hours, to deliver them later. */
  takesLateOrders?: boolean
  /** Format of the delivery and pickup times that buyers can choose at the checkout; undefined for no choice. */
  deliverySlots?: TimePeriodType
  pickupSlots?: TimePeriodType
  minDeliveryPrice: number
  deliveryFee: number
  /** Minimum order amount for free delivery. */
  freeDeliveryFrom?: number
  selfAmountLimit: number
  /** The store's live room, which is running or announced. */
  live?: { liveId: number, liveState: typeof LiveState['Announced' | 'Live'] }
  sales: number
  notice: string
  /** The store's own categories for its goods, here called shelves. */
  labels: { innerLabelId: number, innerLabelName: string, children?: { innerLabelId: number, innerLabelName: string }[] }[]
}

export interface Spec { specId: number, specName: string, values: { specValueId: number, specValue: string, image?: string, images?: string[] }[] }

/** One variant of goods that can be bought (SKU), such as "red, size L". */
export interface Product {
  productId: number
  specValueIds: number[]
  price: number
  marketPrice?: number
  superPrice?: number
  stock: number
  /** Data that only the store can see. */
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
  /** In lists, these goods have no `goodsPrice`, only the `productPrice` of their first product. */
  hidesPrice?: boolean
  /** Data that only the store and the mall's staff can see. */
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
  /** Ids of the layouts shown above and below the description. */
  templateIds?: [top?: number, bottom?: number]
  parameterGroup?: { groupId: number, values: { parameterId: number, parameterValue: string }[] }
  /** Products that the store has taken off sale. */
  offProducts?: Product[]
}

interface Campaign {
  promotionId: number
  goodsId: number
  /** Start and end are computed from the current time, so that a running promotion never ends while the server runs. */
  startTime: number
  endTime: number
  price: number
  /** Maximum number of pieces per member; 0 means no limit. */
  buyLimit: number
  sold: number
}
export interface GroupBuying extends Campaign {
  promotionType: typeof PromotionType.GroupBuying
  size: number
  /** Price for the first member of a team. Applies only if `leaderIsPromotion` is 1. */
  leaderPrice: number
  leaderIsPromotion: 0 | 1
  teams: Team[]
}
export interface Presale extends Campaign {
  promotionType: typeof PromotionType.Presale
  /** Missing if the whole price is paid at once. */
  deposit?: number
  /** Amount by which the deposit reduces the price. It may be more than the deposit itself. */
  depositWorth?: number
}
export interface Seckill extends Campaign { promotionType: typeof PromotionType.Seckill, stock: number }
export interface LadderGroup extends Campaign { promotionType: typeof PromotionType.LadderGroup, deposit: number, levels: { people: number, price: number }[] }
export type Activity = GroupBuying | Presale | Seckill | LadderGroup
export type ActivityType = Activity['promotionType']

/** Members who buy together to get the group price. The first one has opened the team. */
export interface Team { spellTeamId: number, endTime: number, members: { memberId?: number, memberName: string, memberAvatar: string }[] }

/**
 * A store's reduction. 201: an amount off above a minimum sum; 202: the same amount off each time the sum is reached;
 * 203: a discount above a minimum sum; 204: a discount above a minimum number of pieces.
 */
export interface Reduction {
  promotionId: number
  promotionType: 201 | 202 | 203 | 204
  storeId: number
  promotionName: string
  /** `full`: the minimum. `off`: the amount off in yuan; for discounts, the tenths of the price that remain to be paid, such as 9.5. */
  levels: { full: number, off: number }[]
  /** Ids of the reduced goods; undefined for all goods of the store. */
  goodsIds?: number[]
  /** Free gift for orders of at least `full` yuan. */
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
  /** Only for coupons with a random amount: the highest possible amount. `value` is the lowest. */
  randomMax?: number
  /** Minimum price of the goods for using the coupon. */
  limit: number
  startTime: number
  endTime: number
  /** Number of coupons issued, and number still available. */
  issued: number
  remain: number
  /** Maximum number per member; 0 means no limit. */
  perMember: number
  /** Goods or categories for which the coupon is valid. */
  goodsIds?: number[]
  categoryIds?: number[]
  rules?: string
  isAutomatic?: boolean
  /** Id of a same-city store. Using the coupon there adds its goods to the order for free. */
  freeFor?: number
  /** Error message when a member claims the coupon. It is still listed, but can't be claimed. */
  refusal?: string
}
export interface MemberCoupon {
  couponCode: string
  couponId: number
  memberId: number
  receivedAt: number
  usedAt?: number
  orderSn?: string
  /** Amount of a random coupon, drawn when the member claimed it. */
  value?: number
}

export interface CartLine {
  cartId: number
  memberId: number
  productId: number
  buyNum: number
  isChecked: boolean
  addedAt: number
  /** Price that the buyer saw last. If the price has changed since, the order check asks the buyer to confirm it. */
  shownPrice: number
  /** Reduction that the buyer has chosen; undefined for the store's first one. */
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
  /** Sorted by rank, the first place first. */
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
  /** Amount paid for the line after all reductions: the maximum refund. */
  paid: number
  /** Number of pieces already sent. */
  shipped: number
  /** Number of pieces refunded before they were sent. */
  refunded?: number
  /** The store sells the goods for a supplier, who also ships them. */
  isConsigned?: boolean
  /** The line's refund or exchange. `button`: 301 and 401 refund in progress, 402 refunded, 403 exchange in progress, 404 exchanged. */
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
  /** Undefined if the store delivers itself. The next two fields are then the name and phone number of the delivering person. */
  expressCode?: string
  expressName: string
  expressNumber: string
  /** The tracking number was generated by the carrier (electronic waybill), not typed by the seller. */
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
  /** The state doesn't change with time, but only by an action on the page "/demo". */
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
  /** Responses contain the time at which the unpaid order will be cancelled, but not the number of seconds until then. */
  hidesTimeLeft?: boolean
  /** Time at which a shipped order is automatically marked as received. */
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
  /** Each time that goods were handed out or a service was used. `by`: name of the seller, `text`: the goods. */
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
  reserve: { reserveNameId: number, reserveName: string, reserveType: ReserveType, isRequired: 0 | 1, reserveValue: string }[]
  deposit?: {
    stage: DepositState
    /** Deposit for all pieces. */
    amount: number
    /** Amount by which the deposit reduces the price. It may be more than the deposit itself. */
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

/** A payment for an order, a membership or a recharge. */
export interface Payment {
  paySn: string
  memberId: number
  amount: number
  state: PayState
  /** True until the first status request. Its response says that the order is still being created, to test the app's waiting state. */
  isFresh: boolean
  /** Reason why the payment is impossible. */
  failure?: string
  /** Reports `failure` in an error response with this `state`. Undefined: in a successful response. */
  failureState?: typeof AnswerState.RegionNotServed
  payUntil: number
  liveId?: number
  /** Id that the order check returned. Submitting an order uses it up, so that a repeated request can't create a second order. */
  checkId?: string
  method?: string
  tradeSn?: string
  onPaid: () => void
}

/** Address to which buyers return goods. */
export interface ReturnAddress { addressId: number, storeId: number, contactName: string, telphone: string, areaInfo: string, address: string }

/** A buyer's request to refund, return or exchange an order line. The app calls this an after-sale. */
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
  /** The store arranges the return, so the app hides its section about sending the goods back. */
  isSentFor?: true
  storeRemark?: string
  platformRemark?: string
  /** Address to which the goods have to be returned. */
  returnTo?: ReturnAddress
  parcel?: Pick<Parcel, 'expressCode' | 'expressName' | 'expressNumber' | 'sentAt'> & { fee: number }
  /** Time at which the request moves to its next state by itself. */
  deadline?: number
  /** The state doesn't change with time, but only by an action on the page "/demo". */
  waits?: boolean
  log: { state: AfterSaleState, time: number }[]
}

/** A member who publishes works (short videos, articles) and live streams. `authorId` equals the member's id. */
export interface Author {
  authorId: number
  memberName: string
  memberNickname: string
  memberAvatar: string
  backgroundImage: string
  introduction: string
  permissionState: PermissionState
  /** The mall's comment on the author's application. */
  remark: string
  /** Reason why publishing or live rooms are restricted. */
  forbidReason: string
  /** 1: the author may start live streams. */
  liveState: 0 | 1
  /** Store whose goods the author shows and whose live rooms the author hosts. */
  storeId?: number
  /** Time at which the author last read the new comments. */
  readAt?: number
  /** Fans and likes from before the server's start. The members' follows and likes are added to these numbers. */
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
  /** Ids of goods that are sold out in this room, although the store may still have some. */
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
  /** Ids by which WeChat and Apple identify the member. Undefined if no account is linked. */
  wechat?: string
  apple?: string
  /** Number in the badge of the tab "我的". */
  myTabBadgeCount?: number
  /** The member has to bind a phone number before the login succeeds. */
  mustBindMobile?: boolean
}

/** A member's seller account: staff of a store, manager of pickup points, or an applicant. */
export interface Vendor {
  vendorId: number
  memberId: number
  /** Absent until the store is open. */
  storeId?: number
  /** Permissions, separated by spaces: a menu, then its actions after ":". Example: 'order:order_lists,service im'. */
  resources: string
  /** Step of the application for a store. 0: not applied; undefined: the store is open. */
  applyState?: 0 | ApplyStep
  pointIds?: number[]
  /** The seller can't switch to the pages for buyers. */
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
  /** Side that wrote the message: the member or the store. */
  userType: UserType
  msgType: MsgType
  /** JSON text. Its format depends on `msgType`. */
  msgContent: string
  /** 1: read by the other side; 2: unread. */
  msgState: 1 | 2
  addTime: number
}

/** A prize draw in a live room. Viewers can join until `endTime`. */
export interface LuckyBag {
  bagId: number
  liveId: number
  bagName: string
  prizeType: BagPrizeType
  prizeName?: string
  mainImage?: string
  otherContent?: string
  /** Conditions for joining. `mustFollow`: the viewer has to follow the host. `comment`: the viewer has to write this comment. */
  mustFollow?: boolean
  comment?: string
  endTime: number
  /** Ids of the members who take part. */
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

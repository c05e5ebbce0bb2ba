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
  /** Top categories: their banners, in one of the forms that the mall's office has stored over the years. */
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
  /** 1 express, 2 pickup, 3 same-city delivery. */
  deliveryMethods: (1 | 2 | 3)[]
  /** How far it delivers, in metres. */
  deliveryRange: number
  /** Opening hours by weekday (1 Monday to 7); none means always open. They are told, `isClosed` decides. */
  hours?: { weeks: number[], from: string, to: string }[]
  isClosed?: boolean
  /** Takes orders while it is closed, for a later time. */
  takesLateOrders?: boolean
  /** What the buyer chooses at the checkout: 1 a day, 2 a point of time, 3 a span; none: no choice is asked. */
  deliverySlots?: 1 | 2 | 3
  pickupSlots?: 1 | 2 | 3
  minDeliveryPrice: number
  deliveryFee: number
  /** From this sum on the delivery is free. */
  freeDeliveryFrom?: number
  selfAmountLimit: number
  /** Its room: 1 announced, 2 live now. */
  live?: { liveId: number, liveState: 1 | 2 }
  sales: number
  notice: string
  /** The store's own shelves. */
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
  /** What only the store sees of it. */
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
  /** Pieces sold; what the shop adds to the shown number stands in `virtualSales`. */
  sales: number
  virtualSales?: number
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
  /** Its rows tell no price of their own: cards take the product's. */
  hidesPrice?: boolean
  /** What only the store and the mall's office see of it. */
  sheet?: GoodsSheet
}
export interface GoodsSheet {
  /** In audit: 2 waiting, 4 refused. */
  auditState?: 2 | 4
  /** Why it was refused, or taken down. */
  reason?: string
  comment?: string
  isLocked?: boolean
  /** Sold for a supplier; 3 keeps its name. */
  source?: 1 | 3
  supplierGoodsId?: number
  freightId?: number
  isVatInvoice?: boolean
  isNotRecommended?: boolean
  labelIds?: number[]
  /** Layouts above and below the details. */
  templateIds?: [top?: number, bottom?: number]
  parameterGroup?: { groupId: number, values: { parameterId: number, parameterValue: string }[] }
  /** Products that can't be bought for now. */
  offProducts?: Product[]
}

/** 102 group buying, 103 presale, 104 seckill, 105 ladder group. */
export type PromotionType = 102 | 103 | 104 | 105
interface Campaign {
  promotionId: number
  goodsId: number
  /** Both move on with the mall's clock, so that what runs at the start still runs hours later. */
  startTime: number
  endTime: number
  price: number
  /** Most pieces a member may buy; 0 is no limit. */
  buyLimit: number
  sold: number
}
export interface GroupBuying extends Campaign {
  promotionType: 102
  size: number
  /** What a team's first member pays, as long as `leaderIsPromotion` is 1. */
  leaderPrice: number
  leaderIsPromotion: 0 | 1
  teams: Team[]
}
export interface Presale extends Campaign {
  promotionType: 103
  /** Without a deposit the whole price is paid at once. */
  deposit?: number
  /** What the deposit counts for when the balance is paid. */
  depositWorth?: number
}
export interface Seckill extends Campaign { promotionType: 104, stock: number }
export interface LadderGroup extends Campaign { promotionType: 105, deposit: number, levels: { people: number, price: number }[] }
export type Activity = GroupBuying | Presale | Seckill | LadderGroup

/** People who buy together; the first is the leader. */
export interface Team { spellTeamId: number, endTime: number, members: { memberId?: number, memberName: string, memberAvatar: string }[] }

/** A store's full-reduction offer: 201 once, 202 for each full sum, 203 a discount by sum, 204 a discount by pieces. */
export interface Reduction {
  promotionId: number
  promotionType: 201 | 202 | 203 | 204
  storeId: number
  promotionName: string
  /** From `full` yuan (pieces) on: `off` yuan less, or `off` tenths of the price. */
  levels: { full: number, off: number }[]
  /** Only these; none: all of the store. */
  goodsIds?: number[]
  /** Comes along from this sum on. */
  gift?: { full: number, productId: number }
}

/** 1 amount off, 2 discount, 3 random amount, 4 freight. */
export interface Coupon {
  couponId: number
  name: string
  couponType: 1 | 2 | 3 | 4
  /** 0 is the mall's own. */
  storeId: number
  /** Yuan; of a discount the tenths that are paid (8.5); of freight 0 is the whole of it. */
  value: number
  /** Random amount: the most that can be drawn; `value` is the least. */
  randomMax?: number
  /** Least sum of the goods. */
  limit: number
  startTime: number
  endTime: number
  /** Pieces issued, and pieces still to be had. */
  issued: number
  remain: number
  /** Pieces a member may have; 0 is no limit. */
  perMember: number
  /** Only for these. */
  goodsIds?: number[]
  categoryIds?: number[]
  rules?: string
  isAutomatic?: boolean
  /** Pays for the goods that it names, which this same-city store then adds to an order. */
  freeFor?: number
  /** Not offered any more although it is still shown: why. */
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
  /** The full reduction that the buyer has chosen for it; by itself the first of the store. */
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
  /** In the order of their places. */
  goodsIds: number[]
}

/** Steps of a deposit order: 101 the deposit is due, 102 the balance, 103 all is paid. */
export type DepositStage = 101 | 102 | 103

/** A line of an order. What it costs stays as it was when it was bought. */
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
  /** What was paid for the line after all reductions: the most that can be given back. */
  paid: number
  /** Pieces that have left the store. */
  shipped: number
  /** Pieces that were paid back before they left. */
  refunded?: number
  /** Sold for a supplier, who sends them. */
  isConsigned?: boolean
  /** Its after-sale, once there is one: 301, 401, 402 a refund, 403, 404 an exchange under way. */
  afs?: { afsSn: string, button: 301 | 401 | 402 | 403 | 404, label: string, stateText: string }
}

/** Reductions and fees of an order, in yuan. */
export interface OrderSums {
  goodsAmount: number
  fullDiscount: number
  storeVoucher: number
  platformVoucher: number
  integralCash: number
  /** Freight, or a same-city store's delivery fee, before and after freight coupons. */
  originalFee: number
  freightVoucher: number
  total: number
}

export interface Parcel {
  deliverId: number
  /** Without one the store brings it itself: name and number are then the contact's. */
  expressCode?: string
  expressName: string
  expressNumber: string
  /** Its number was given by the carrier itself. */
  isWaybill?: boolean
  sentAt: number
  lines: { orderProductId: number, num: number }[]
}

/** 10 awaited, 20 on his way to the store, 30 there, 40 delivering, 50 done. */
export type RiderState = 10 | 20 | 30 | 40 | 50
export interface Rider {
  state: RiderState
  /** When he reached each state so far. */
  times: Partial<Record<RiderState, number>>
  name: string
  phone: string
  /** Moves on by the director's word only. */
  waits?: boolean
}

/** What one store sells to a member in one go; a checkout makes one for each store, with a common parent and payment. */
export interface Order {
  orderId: number
  orderSn: string
  parentSn: string
  paySn: string
  memberId: number
  storeId: number
  /** 0 cancelled, 10 to pay, 15 to be accepted, 20 to ship, 30 to receive, 31 partly shipped, 40 completed, 50 closed. */
  state: 0 | 10 | 15 | 20 | 30 | 31 | 40 | 50
  type: 0 | PromotionType
  lines: OrderLine[]
  sums: OrderSums
  /** 1 express, 2 pickup, 3 same-city delivery. */
  deliverMethod: 1 | 2 | 3
  receiver?: Pick<Address, 'addressId' | 'memberName' | 'telMobile' | 'addressAll' | 'subAddress' | 'detailAddress' | 'districtCode' | 'latitude' | 'longitude'>
  createdAt: number
  paidAt?: number
  sentAt?: number
  doneAt?: number
  endedAt?: number
  /** An unpaid order is cancelled then. */
  payUntil: number
  /** Tells only the moment when it will be cancelled, not the time that is left. */
  hidesTimeLeft?: boolean
  /** When a sent order counts as received. */
  receiveUntil?: number
  refuseReason?: string
  refuseRemark?: string
  /** Same-city and pickup: 1 the store prepares the goods, 2 they are ready. */
  stockState?: 1 | 2
  rider?: Rider
  /** The store's own staff brings it. */
  isSelfDelivery?: boolean
  courier?: { name: string, phone: string }
  /** What the store has taken off its price and its fee since it was placed; less than 0 when it has raised them. */
  lowered?: { goods: number, fee: number }
  /** What the buyer has booked. */
  pickupTime?: string
  isBooked?: boolean
  pickupMobile?: string
  pickupCode?: string
  pointId?: number
  parcels: Parcel[]
  isEvaluated?: boolean
  /** Who has written off what of it, and when. */
  verifications?: { by: string, time: number, text: string }[]
  lockState: 0 | 1 | 2
  remark: string
  invoiceId?: number
  /** Points spent. */
  integral: number
  couponCodes: string[]
  liveId?: number
  /** The team that it joins; without one a new one opens. */
  spellTeamId?: number
  /** It is paid, and waits that long for the team to be full. */
  teamUntil?: number
  reserve: { reserveNameId: number, reserveName: string, reserveType: number, isRequired: 0 | 1, reserveValue: string }[]
  deposit?: {
    stage: DepositStage
    /** For all pieces. */
    amount: number
    /** What the deposit counts for. */
    worth: number
    /** Of one piece, in all. */
    price: number
    paidAt?: number
    balanceFrom: number
    balanceUntil: number
    isRefundable: boolean
    promotionId: number
    ladderLevel?: number
  }
  /** Placed by the store for the buyer. */
  supplement?: { storeRemark: string, supplementRemark: string, showPayTime: boolean, showRefundButton: boolean, refusal?: string }
  /** Virtual goods: in force from, and until. */
  validFrom?: number
  validUntil?: number
  isDeleted?: boolean
}

/** Something to be paid: an order, a membership, a recharge. */
export interface Payment {
  paySn: string
  memberId: number
  amount: number
  /** 1 paid, 2 open, 3 failed or no longer payable. */
  state: 1 | 2 | 3
  /** The mall is still making what is to be paid: the first question is answered so. */
  isFresh: boolean
  /** Why it can't be paid. */
  failure?: string
  /** 261 asks for another address. */
  failureState?: 261
  payUntil: number
  liveId?: number
  /** Of the check that its order went out with. */
  checkId?: string
  /** How it was paid. */
  method?: string
  tradeSn?: string
  onPaid: () => void
}

/**
 * 100 a refund, 101 a return is applied for; 103 the store refuses; 201 it awaits the goods, 102 they are on their way;
 * 200, 203 the platform looks at it; 300 refunded; 202 closed.
 */
export type AfterSaleState = 100 | 101 | 102 | 103 | 200 | 201 | 202 | 203 | 300

/** Where a store takes returns. */
export interface ReturnAddress { addressId: number, storeId: number, contactName: string, telphone: string, areaInfo: string, address: string }

/** What a buyer wants back for a line of an order. */
export interface AfterSale {
  afsSn: string
  orderSn: string
  orderProductId: number
  memberId: number
  /** 1 return and refund, 2 exchange, 3 refund only. */
  type: 1 | 2 | 3
  state: AfterSaleState
  num: number
  /** The money that is given back. */
  amount: number
  reason: string
  description: string
  images: string[]
  /** A courier fetches the goods; without one the buyer sends them. No code: nobody has time to come. */
  courier?: { code?: string, from: string, until: string, addressId: number }
  /** The store sees to the way back itself. */
  isSentFor?: true
  storeRemark?: string
  platformRemark?: string
  /** Where the store wants the goods. */
  returnTo?: ReturnAddress
  parcel?: Pick<Parcel, 'expressCode' | 'expressName' | 'expressNumber' | 'sentAt'> & { fee: number }
  /** Then it goes on by itself. */
  deadline?: number
  /** Moves on by the director's word only. */
  waits?: boolean
  log: { state: AfterSaleState, time: number }[]
}

/** Whoever publishes works and lives, under the number of the member that it belongs to. */
export interface Author {
  authorId: number
  memberName: string
  memberNickname: string
  memberAvatar: string
  backgroundImage: string
  introduction: string
  /** Publishing: 0 not applied for, 1 in review, 2 granted, 3 refused, 4 restricted by the mall. */
  permissionState: 0 | 1 | 2 | 3 | 4
  /** What the review says. */
  remark: string
  /** Why publishing or lives are restricted. */
  forbidReason: string
  /** 1 may go live. */
  liveState: 0 | 1
  /** A store's own author: shows its goods and holds its lives. */
  storeId?: number
  /** When the author last read what others have written. */
  readAt?: number
  /** Fans and likes that came before anybody here could give one. */
  earlierFans: number
  earlierLikes: number
}

/** A short video or an article. */
export interface Work {
  videoId: number
  authorId: number
  videoType: 1 | 2
  videoName: string
  introduction: string
  labelId: number
  themeId?: number
  /** Its pictures, the cover first; lengths in px. */
  images: { path: string, width: number, height: number }[]
  videoPath: string
  /** An article's text. */
  content: string
  goodsIds: number[]
  /** 1 in review, 2 published, 3 refused, 4 hidden by the mall. */
  state: 1 | 2 | 3 | 4
  remark: string
  createTime: number
  clickNum: number
  earlierLikes: number
  /** Clicks on its goods, by their ids. */
  goodsClicks: Record<number, number>
}

/** A live room. */
export interface Live {
  liveId: number
  /** Without one nobody can follow, like or comment. */
  authorId?: number
  /** Without one it has no goods and no service. */
  storeId?: number
  shopType: ShopType
  liveName: string
  liveCover: string
  liveNotice: string
  labelId: number
  /** 1 not started, 2 live, 3 ended and still recorded, 4 a replay, 5 deleted, 6 ended. */
  liveState: 1 | 2 | 3 | 4 | 5 | 6
  isBanned?: boolean
  forbidReason?: string
  trailerTime?: number
  startTime?: number
  endTime?: number
  /** Where it can be watched, the best first; some may be dead. */
  streams: string[]
  /** The parts of its replay. */
  replays: string[]
  goodsIds: number[]
  /** The goods that the anchor shows just now. */
  linkedGoodsId?: number
  /** Goods of which the room has sold its share. */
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
  /** Empty while none is bound. */
  memberMobile: string
  memberEmail: string
  memberAvatar: string
  memberBirthday: string
  /** 0 untold, 1 man, 2 woman. */
  gender: number
  /** Empty while none is set. */
  loginPassword: string
  payPassword: string
  balance: number
  /** Points. */
  integral: number
  growth: number
  /** End of the paid membership, past or future. */
  superUntil?: number
  /** Open ids of the accounts that it is tied to. */
  wechat?: string
  apple?: string
  /** The number at the tab "我的". */
  myTabBadgeCount?: number
  /** Signs in only after it has bound a phone. */
  mustBindMobile?: boolean
}

/** A member's seller side: staff of a store, manager of pickup points, or an applicant. */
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
  /** May not go back to the mall as its member. */
  staysSeller?: boolean
  isClosedOnPhones?: boolean
}

/** Who speaks with a seller's token. Applicants have no store yet. */
export interface SellerSession extends Vendor {
  member: Member
  storeId: number
}

export interface ChatMessage {
  msgId: number
  memberId: number
  /** 0 is the mall's own service. */
  storeId: number
  /** The agent who wrote it or serves the conversation. */
  vendorId: number
  /** 1 written by the member, 2 by the store. */
  userType: 1 | 2
  /** 1 text, 2 picture, 3 goods, 4 order, 5 common question. */
  msgType: number
  /** JSON text, by the type. */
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
  /** 1 goods, 2 cash, 3 a surprise, 4 what `otherContent` says. */
  prizeType: 1 | 2 | 3 | 4
  prizeName?: string
  mainImage?: string
  otherContent?: string
  /** What a viewer must have done: follow the anchor, write this comment. */
  mustFollow?: boolean
  comment?: string
  endTime: number
  /** Members who take part. */
  joined: number[]
  isDrawn?: boolean
  /** Everybody who takes part wins, or nobody. */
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

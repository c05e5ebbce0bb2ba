import { AfsType, ExpressType, type AfterSaleApplyBody, type RefundableProduct, type ReturnMoneyInfo } from '@/api/afterSale'
import type { MemberAddress } from '@/api/member'
import { ReasonType } from '@/api/system'
import type { UploadedFile } from '@/utils/common'
import { ServiceType } from './services'
import type { PickupTime } from './pickupTimes'

export interface Reason { reasonId: number | string, content: string }

/** A line of the order that can be refunded together with others. */
export interface BatchRow extends RefundableProduct { currNum: number, sel: boolean }

/** Several lines of the order in one application, never one alone. `batchGoods` is the selection to restore at the next visit. */
export interface Batch {
  refundInfos: ReturnMoneyInfo
  batchSelList: BatchRow[]
  batchGoods: Pick<BatchRow, 'orderProductId' | 'currNum' | 'sel'>[]
}

export interface Application {
  product?: RefundableProduct
  refundDetail?: ReturnMoneyInfo
  batch?: Batch
  /** Empty while none is chosen. */
  serviceType: ServiceType | ''
  /** 1: received, 0: not received. Needed only for a refund without a return. */
  goodsState?: 0 | 1
  reason?: Reason
  returnAmount: string
  expressType?: ExpressType
  pickup?: PickupTime
  address?: MemberAddress
  afsDescription: string
  vouchers: UploadedFile[]
}

/** The sums that can be refunded at most. */
export const moneyOf = ({ batch, refundDetail }: Application) => batch?.refundInfos ?? refundDetail

/** Only a buyer who keeps the goods can ask for less money. */
export const canEditAmount = ({ serviceType, goodsState, batch }: Application) => serviceType === ServiceType.RefundOnly && goodsState === 1 && !batch

export const needsVouchers = ({ serviceType, goodsState }: Application) => serviceType === ServiceType.Return || serviceType === ServiceType.RefundOnly && goodsState === 1

/** The kind of reasons to choose from. */
export const reasonType = ({ serviceType, goodsState }: Application) =>
  serviceType === ServiceType.Return ? ReasonType.Return : goodsState === 1 ? ReasonType.RefundReceived : ReasonType.RefundNotReceived

/** Error message for the first entry that is missing. */
export const complaintOf = (application: Application): string | undefined => {
  const { serviceType, goodsState, reason, vouchers } = application
  if (!serviceType) return '请选择退款类型'
  if (!reason) return serviceType === ServiceType.Return ? '请选择退货原因' : '请选择退款原因'
  if (serviceType === ServiceType.RefundOnly && goodsState === undefined) return '请选择货物状态'
  return needsVouchers(application) && !vouchers.length ? '上传凭证至少上传一个' : undefined
}

/** Reads the amount that the buyer has typed, and limits it to `most`; undefined when the text isn't an amount. */
export const readAmount = (text: string, most: number): string | undefined => {
  if (!/^(\d+\.?\d*|\.\d+|)$/.test(text.trim())) return undefined
  return Math.min(Math.max(Number(text), 0.01), most).toFixed(2)
}

export const applyBody = (application: Application): AfterSaleApplyBody => {
  const { product, refundDetail, batch, serviceType, goodsState, reason, expressType, pickup, address, vouchers, afsDescription } = application
  const isReturn = serviceType === ServiceType.Return
  const addressId = isReturn && expressType !== ExpressType.Buyer ? address?.addressId : undefined
  const rows = batch?.batchSelList ?? (product ? [{ ...product, currNum: isReturn ? refundDetail?.number ?? product.productNum : product.productNum }] : [])
  return {
    orderSn: product?.orderSn,
    afsType: isReturn ? '1' : AfsType.RefundOnly,
    ...isReturn && { expressType: `${expressType ?? ''}`, expressStartTime: pickup?.expressStartTime ?? '', expressEndTime: pickup?.expressEndTime ?? '' },
    returnAddressId: addressId,
    applyReasonContent: reason?.content,
    afsDescription,
    applyImage: vouchers.map(({ path }) => path).join(),
    productList: rows.map(({ orderProductId, currNum }) => ({ orderProductId, afsNum: currNum })),
    goodsState: isReturn ? 1 : goodsState,
    addressId,
    finalReturnAmount: batch || isReturn ? moneyOf(application)?.maxReturnMoney : application.returnAmount || undefined,
  }
}

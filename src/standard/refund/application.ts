import type { AfterSaleApplyBody, RefundableProduct, ReturnMoneyInfo } from '@/api/afterSale'
import type { MemberAddress } from '@/api/member'
import type { UploadedFile } from '@/utils/common'
import type { ServiceType } from './services'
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
  /** "1": the buyer sends the goods, "0": a courier fetches them. */
  expressType: '' | '0' | '1'
  pickup?: PickupTime
  address?: MemberAddress
  afsDescription: string
  vouchers: UploadedFile[]
}

/** The sums that can be refunded at most. */
export const moneyOf = ({ batch, refundDetail }: Application) => batch?.refundInfos ?? refundDetail

/** Only a buyer who keeps the goods can ask for less money. */
export const canEditAmount = ({ serviceType, goodsState, batch }: Application) => serviceType === '0' && goodsState === 1 && !batch

export const needsVouchers = ({ serviceType, goodsState }: Application) => serviceType === '1' || serviceType === '0' && goodsState === 1

/** The kind of reasons to choose from. */
export const reasonType = ({ serviceType, goodsState }: Application) => serviceType === '1' ? 107 : goodsState === 1 ? 106 : 105

/** Error message for the first entry that is missing. */
export const complaintOf = (application: Application): string | undefined => {
  const { serviceType, goodsState, reason, vouchers } = application
  if (!serviceType) return '请选择退款类型'
  if (!reason) return serviceType === '1' ? '请选择退货原因' : '请选择退款原因'
  if (serviceType === '0' && goodsState === undefined) return '请选择货物状态'
  return needsVouchers(application) && !vouchers.length ? '上传凭证至少上传一个' : undefined
}

/** Reads the amount that the buyer has typed, and limits it to `most`; undefined when the text isn't an amount. */
export const readAmount = (text: string, most: number): string | undefined => {
  if (!/^(\d+\.?\d*|\.\d+|)$/.test(text.trim())) return undefined
  return Math.min(Math.max(Number(text), 0.01), most).toFixed(2)
}

export const applyBody = (application: Application): AfterSaleApplyBody => {
  const { product, refundDetail, batch, serviceType, goodsState, reason, expressType, pickup, address, vouchers, afsDescription } = application
  const isReturn = serviceType === '1'
  const addressId = isReturn && expressType !== '1' ? address?.addressId : undefined
  const rows = batch?.batchSelList ?? (product ? [{ ...product, currNum: isReturn ? refundDetail?.number ?? product.productNum : product.productNum }] : [])
  return {
    orderSn: product?.orderSn,
    afsType: isReturn ? '1' : 3,
    ...isReturn && { expressType, expressStartTime: pickup?.expressStartTime ?? '', expressEndTime: pickup?.expressEndTime ?? '' },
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

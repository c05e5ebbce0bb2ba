import { AfsType, ExpressType, type AfterSaleApplyBody, type RefundableProduct, type ReturnMoneyInfo } from '@/api/afterSale'
import type { MemberAddress } from '@/api/member'
import { ReasonType } from '@/api/system'
import type { UploadedFile } from '@/utils/common'
import { ServiceType } from './services'
import type { PickupTime } from './pickupTimes'

interface Reason { reasonId: number | string, content: string }

/** An order line that can be refunded together with others. `currNum`: pieces to refund, `sel`: selected. */
export interface BatchRow extends RefundableProduct { currNum: number, sel: boolean }

/** Two or more order lines in one application. `batchGoods` restores the selection when the buyer returns to the list of lines. */
export interface Batch {
  refundInfos: ReturnMoneyInfo
  batchSelList: BatchRow[]
  batchGoods: Pick<BatchRow, 'orderProductId' | 'currNum' | 'sel'>[]
}

export interface Application {
  product?: RefundableProduct
  refundDetail?: ReturnMoneyInfo
  batch?: Batch
  /** Empty until the buyer has chosen. */
  serviceType: ServiceType | ''
  /** 1: the buyer has received the goods. Missing if the buyer returns them. */
  goodsState?: 0 | 1
  reason?: Reason
  returnAmount: string
  expressType?: ExpressType
  pickup?: PickupTime
  address?: MemberAddress
  afsDescription: string
  vouchers: UploadedFile[]
}

/** Whether an order line can be refunded together with a line that has this `afsButton`. The text of a page's query also works. */
export const isBatchable = ({ afsButton, isGift }: RefundableProduct, other?: number | string) => !isGift && String(afsButton ?? '') === String(other ?? '')

/** Maximum refund; undefined until it is loaded. */
export const moneyOf = ({ batch, refundDetail }: Application) => batch?.refundInfos ?? refundDetail

/** Only a buyer who has received the goods and keeps them can ask for less than the maximum. */
export const canEditAmount = ({ serviceType, goodsState, batch }: Application) => serviceType === ServiceType.RefundOnly && goodsState === 1 && !batch

export const needsVouchers = ({ serviceType, goodsState }: Application) => serviceType === ServiceType.Return || serviceType === ServiceType.RefundOnly && goodsState === 1

export const reasonType = ({ serviceType, goodsState }: Application) =>
  serviceType === ServiceType.Return ? ReasonType.Return : goodsState === 1 ? ReasonType.RefundReceived : ReasonType.RefundNotReceived

/** Error message for the first missing field; undefined if the form is complete. */
export const complaintOf = (application: Application): string | undefined => {
  const { serviceType, goodsState, reason, vouchers } = application
  if (!serviceType) return '请选择退款类型'
  if (!reason) return serviceType === ServiceType.Return ? '请选择退货原因' : '请选择退款原因'
  if (serviceType === ServiceType.RefundOnly && goodsState === undefined) return '请选择货物状态'
  return needsVouchers(application) && !vouchers.length ? '上传凭证至少上传一个' : undefined
}

/** Converts a typed amount to two decimals, between 0.01 and `most`. An empty text stands for `most`. Returns undefined if the text isn't an amount. */
export const readAmount = (text: string, most: number): string | undefined => {
  if (!/^(\d+\.?\d*|\.\d+|)$/.test(text.trim())) return undefined
  return Math.min(Math.max(Number(text.trim() || most), 0.01), most).toFixed(2)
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

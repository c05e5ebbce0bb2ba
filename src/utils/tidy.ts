type Part = Record<string, unknown>

/** Codes that aren't named `is…` or `…State`, but mean the same in every answer. */
const codes = new Set([
  'shopType', 'orderType', 'deliverMethod', 'effectivePeriod', 'orderStateLog', 'afsButton', 'afsType', 'expressType', 'used', 'usedByf', 'grade', 'templatePosition',
  'returnType', 'goodsSource', 'deliverType', 'promotionType', 'invoiceStatus', 'invoiceType', 'invoiceContent', 'titleType',
  'videoType', 'roleType', 'prizeType', 'likeNum', 'commentNum', 'fansNum',
  'hasMemberEmail', 'hasLoginPassword', 'hasPayPassword', 'cartBuyNum', 'receivedNum', 'memberIntegral', 'integralAmount', 'integral', 'integralUse',
  'remainTime', 'depositRemainTime', 'remainEndTime', 'goodsNum', 'productNum', 'returnNum', 'deliverNum', 'shippedNum', 'orderNum',
])
const flags = new Set([
  'isRefundDeposit', 'isCanUse', 'isAppointmentOrder', 'isSupplementOrder', 'showPayTime', 'showRefundButton', 'refundDisabled', 'isStartRemainPay',
  'isCanReapply', 'containsFee', 'isShowCancelButton', 'isShowDeliverButton', 'pickup', 'isStore',
  'deliver', 'followGoods', 'autoReceivePlatformCoupon', 'storeClosed', 'allowContinueWhenClosed', 'limitAdjusted', 'showPopup', 'needReceiveCoupon', 'close',
])
const isCode = (name: string) => codes.has(name) || /^is[A-Z]|^state$|State$/.test(name)
const isNumber = (value: unknown) => typeof value === 'string' && /^-?\d{1,9}$/.test(value)

/**
 * Makes of a server's record what its types say. A null stands for an empty list in a field that is named as one (`list`, `goodsList`),
 * and for a field that is absent everywhere else; codes and flags arrive as numbers or as texts.
 * Changes the record itself, which nobody else holds yet.
 */
export const tidy = <Data>(data: Data, keepsNulls = false): Data => {
  const part = data as Part
  for (const name in part) {
    const value = part[name]
    if (value === null) part[name] = keepsNulls ? null : /list$/i.test(name) ? [] : undefined
    else if (typeof value === 'object') tidy(value, keepsNulls)
    else if (flags.has(name)) part[name] = value === '' ? undefined : /^(1|true)$/i.test(String(value))
    else if (isCode(name)) part[name] = value === '' ? undefined : isNumber(value) ? Number(value) : value
  }
  return data
}

type Part = Record<string, unknown>

/** Names of numeric fields that the pattern in `isNumeric` doesn't match. Each name has the same meaning in every response. */
const numbers = new Set([
  'deliverMethod', 'defaultDeliveryMethod', 'effectivePeriod', 'orderStateLog', 'afsButton', 'used', 'usedByf', 'grade', 'templatePosition',
  'goodsSource', 'invoiceContent', 'applyStep', 'useRange', 'soldOut',
  'buyLimit', 'upperLimit', 'distanceEndTime', 'currentLadderLevel', 'leaderIsPromotion', 'integralPerSign', 'bonusVoucher',
  'hasMemberEmail', 'hasLoginPassword', 'hasPayPassword', 'memberIntegral', 'integralAmount', 'integral', 'integralUse',
  'current', 'pageSize', 'total', 'sort', 'actualSales', 'stock', 'productStock', 'goodsStock', 'limitReceive', 'videoGoodsStock',
  'remainTime', 'depositRemainTime', 'remainEndTime', 'remainingSeconds', 'countdown', 'defaultDisplay', 'effectiveNumber', 'ladderLevel',
  'hasTask', 'gender', 'sellerSwitch', 'followNumber', 'locationInfoDisplayIsEnable',
])
const isNumeric = (name: string) => numbers.has(name) || /^is[A-Z]|^(state|type)$|(State|Status|Type|Num)$/.test(name)
const flags = new Set([
  'isRefundDeposit', 'isCanUse', 'isAppointmentOrder', 'isSupplementOrder', 'showPayTime', 'showRefundButton', 'refundDisabled', 'isStartRemainPay',
  'isCanReapply', 'containsFee', 'isShowCancelButton', 'isShowDeliverButton', 'pickup', 'isStore',
  'deliver', 'followGoods', 'autoReceivePlatformCoupon', 'storeClosed', 'allowContinueWhenClosed', 'limitAdjusted', 'showPopup', 'needReceiveCoupon', 'close',
  'joined', 'currentBagJoined',
])
const isNumber = (value: unknown) => typeof value === 'string' && /^-?\d{1,9}$/.test(value)

/**
 * Converts a response to its declared types. A null becomes an empty list in fields that are named like one (`list`, `goodsList`),
 * and undefined in all others; codes and quantities become numbers, flags booleans.
 * Changes the record itself, which nothing else uses yet.
 */
export const tidy = <Data>(data: Data, keepsNulls = false): Data => {
  const part = data as Part
  for (const name in part) {
    const value = part[name]
    if (value === null) part[name] = keepsNulls ? null : /list$/i.test(name) ? [] : undefined
    else if (typeof value === 'object') tidy(value, keepsNulls)
    else if (flags.has(name)) part[name] = value === '' ? undefined : /^(1|true)$/i.test(String(value))
    else if (isNumeric(name)) part[name] = value === '' ? undefined : isNumber(value) ? Number(value) : value
  }
  return data
}

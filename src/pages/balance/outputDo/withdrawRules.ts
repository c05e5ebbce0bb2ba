type Yuan = number | string

/** Limits for a withdrawal in yuan. `fee` is a percentage of the amount. */
export interface WithdrawLimits { min: Yuan, fee: Yuan, wechatMax: Yuan }

export const money = (value: Yuan) => Number(value || 0).toFixed(2)

/** Error message for an invalid amount: a text to translate, and a limit in yuan to show after the text. */
export const amountFault = (amount: string, { min, wechatMax }: WithdrawLimits, balance: Yuan, isWeChat: boolean): [text: string, yuan?: string] | undefined => {
  const sum = Number(amount)
  if (!(sum > 0)) return ['请输入提现金额']
  if (sum < Number(min)) return ['单笔最低提现金额为￥', money(min)]
  if (isWeChat && Number(wechatMax) > 0 && sum > Number(wechatMax)) return ['单笔提现金额最高为￥', money(wechatMax)]
  return sum > Number(balance) ? ['剩余可提现金额不足'] : undefined
}

/** Cuts an amount to two decimals while it is typed. */
export const cutCents = (amount: string) => amount.replace(/^([^.]*\.\d\d)\d.*$/, '$1')
/** Cuts an amount to whole yuan after typing. */
export const wholeYuan = (amount: string) => /^\d+/.exec(amount)?.[0] ?? ''

/** In cents: yuan times percent gives cents. */
const feeCents = (amount: string, fee: Yuan) => Math.round(Number((Number(amount) * Number(fee)).toPrecision(12))) || 0

export const feeOf = (amount: string, fee: Yuan) => fee === '' ? '0' : (feeCents(amount, fee) / 100).toFixed(2)
export const arrivingOf = (amount: string, fee: Yuan) => (Math.round(Number(amount) * 100) - feeCents(amount, fee)) / 100 || 0

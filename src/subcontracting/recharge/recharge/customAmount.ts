const highest = 5000
const fullBalance = 999999

/** Limits a typed amount to what can be recharged at once. `message`: error message for the user. */
export const checkAmount = (typed: string, balance: number): { amount: string, message?: string } => {
  const sum = parseFloat(typed)
  if (Number.isNaN(sum)) return { amount: '' }
  if (sum > highest) return { amount: String(highest), message: '一次最多充值5000元' }
  if (sum < 0.01) return { amount: '', message: '充值金额不能为负数或者为零' }
  const amount = String(sum).replace(/(\.\d\d)\d+$/, '$1')
  return balance + sum > fullBalance ? { amount, message: '当前账号余额已达最大值' } : { amount }
}

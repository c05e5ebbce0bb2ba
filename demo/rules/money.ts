/** Rounds to two decimals, to remove floating-point errors. */
export const yuan = (sum: number) => Math.round(sum * 100) / 100

export const total = (sums: number[]) => yuan(sums.reduce((all, sum) => all + sum, 0))

/** Divides a sum in proportion to the weights. The last share includes the rounding difference. */
export const shareOut = (sum: number, weights: number[]): number[] => {
  const whole = total(weights)
  let left = sum
  return weights.map((weight, index) => {
    const share = index === weights.length - 1 ? yuan(left) : whole ? yuan(sum * weight / whole) : 0
    left -= share
    return share
  })
}

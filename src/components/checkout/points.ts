/** The mall's settings for payments with points. `isOn`: "1" if the mall allows them. `ratio`: points per yuan. `least`: minimum order total. `share`: largest part of the total that can be paid with points, in percent. */
export type PointSettings = [isOn: string, ratio: string, least: string, share: string]

export interface PointsOffer {
  /** The amount to pay, already reduced by the chosen points. */
  totalAmount: number | string
  memberIntegral: number
  /** Points per yuan. */
  integralScale: number
  chosen: number
}

/** Value of points in yuan: with an `integralScale` of 100, 150 points are worth 1.5. */
export const worthOf = (points: number, integralScale: number) => points / integralScale

/** The text of the points row, in parts, and whether points can be used. */
export const pointsLine = ({ totalAmount, memberIntegral, integralScale, chosen }: PointsOffer, settings: PointSettings): { isUsable: boolean, parts: string[] } => {
  const [least, share] = settings.slice(2).map(Number) as [number, number]
  // `totalAmount` is already reduced by the chosen points. Adds their value again, to compare the full total with the minimum.
  const total = Number(totalAmount) + worthOf(chosen, integralScale)
  if (total >= least) return { isUsable: true, parts: chosen ? ['积分抵现', `：¥${worthOf(chosen, integralScale)}`] : ['可用积分', `：${memberIntegral}`] }
  const isSmall = total * share / 100 < least
  return { isUsable: false, parts: isSmall ? ['订单金额', `：${totalAmount}，`, '满', least.toFixed(2), '可用'] : ['当前积分', `：${memberIntegral}，`, '满', String(integralScale), '可用'] }
}

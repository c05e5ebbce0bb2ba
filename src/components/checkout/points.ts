/** How the mall takes points: "1" when it does, how many are worth a yuan, the least order, and their largest share in percent. */
export type PointSettings = [isOn: string, ratio: string, least: string, share: string]

export interface PointsOffer {
  /** What is to be paid, less the chosen points. */
  totalAmount: number | string
  memberIntegral: number
  /** Points that are worth a yuan. */
  integralScale: number
  chosen: number
}

/** 150 points at 100 for a yuan are worth 1.5. */
export const worthOf = (points: number, integralScale: number) => points / integralScale

/** What the row of the points reads, in parts, and whether some can be used. */
export const pointsLine = ({ totalAmount, memberIntegral, integralScale, chosen }: PointsOffer, settings: PointSettings): { isUsable: boolean, parts: string[] } => {
  const [least, share] = settings.slice(2).map(Number) as [number, number]
  // Points in use don't make an order too small for them.
  const total = Number(totalAmount) + worthOf(chosen, integralScale)
  if (total >= least) return { isUsable: true, parts: chosen ? ['积分抵现', `：¥${worthOf(chosen, integralScale)}`] : ['可用积分', `：${memberIntegral}`] }
  const isSmall = total * share / 100 < least
  return { isUsable: false, parts: isSmall ? ['订单金额', `：${totalAmount}，`, '满', least.toFixed(2), '可用'] : ['当前积分', `：${memberIntegral}，`, '满', String(integralScale), '可用'] }
}

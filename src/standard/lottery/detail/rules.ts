import { isAmong } from '@/api/codes/code'
import { PrizeType, type DrawActivity, type DrawResult, type DrawStanding, type Prize } from '@/api/lottery'
import { CouponType } from '@/api/promotion'
import { L } from '@/utils/base'
import { localTime } from '@/utils/common'

/** State of the lottery, with the text that the page shows. */
export interface AcState { flag: 'upcoming' | 'running' | 'over', desc: string, time?: string }

export const acStateOf = ({ startTime, endTime }: Pick<DrawActivity, 'startTime' | 'endTime'>, now: number): AcState => {
  const [start, end] = [localTime(startTime)?.getTime(), localTime(endTime)?.getTime()]
  if (start !== undefined && now < start) return { flag: 'upcoming', desc: L('活动未开始'), time: startTime }
  if (end !== undefined && now > end) return { flag: 'over', desc: L('活动已结束'), time: endTime }
  return { flag: 'running', desc: L('剩余可抽奖次数：') }
}

/** Error message if the member has no draws or not enough points left. Until the draws and points are loaded, the server decides. */
export const obstacleTo = ({ remainNum, integral }: Partial<DrawStanding>, { integralUse }: Pick<DrawActivity, 'integralUse'>) => {
  if (remainNum !== undefined && remainNum <= 0) return L('您的抽奖次数已用完')
  return integral !== undefined && integral < integralUse ? L('您的抽奖积分不足') : undefined
}

export const isPoints = ({ prizeType }: { prizeType?: number }) => prizeType === PrizeType.Points

/** Points and number of draws that are left after a draw. */
export const afterDraw = ({ integral = 0, remainNum = 0 }: Partial<DrawStanding>, result: DrawResult, integralUse: number): DrawStanding => ({
  integral: integral - integralUse + (isPoints(result) ? parseInt(result.description ?? '') || 0 : 0),
  remainNum: Math.max(0, remainNum - 1),
})

/** The prize as a number with its unit. */
export const worthOf = (result: DrawResult): { value?: number, unit: string } => {
  const { couponType, publishValue, description = '' } = result
  if (isPoints(result)) return { value: parseFloat(description), unit: L('积分') }
  if (couponType === CouponType.Discount) return { value: Number(publishValue) / 10, unit: L('折') + L('优惠券') }
  if (isAmong(couponType, CouponType.Amount, CouponType.RandomAmount)) return { value: parseFloat(description), unit: L('元') + L('优惠券') }
  if (couponType !== CouponType.Freight) return { unit: result.prizeName }
  return Number(publishValue) > 0 ? { value: Number(publishValue), unit: L('元') + L('运费券') } : { unit: L('免运费券') }
}

/** A field on the grid or the wheel. A field without a prize has the `prizeId` -1. */
export type Place = Prize

/** Twelve fields: every other field has a prize. With fewer than six prizes, some are repeated. */
export const placesOf = ({ drawPrizeVOList: prizes = [], losePrizeImageUrl, losePrizeDescription }: DrawActivity, isPrizeFirst: boolean): Place[] => {
  const blank: Place = { prizeId: -1, prizeType: 0, prizeName: losePrizeDescription || L('谢谢参与'), prizeImageUrl: losePrizeImageUrl }
  return Array.from({ length: 6 }, (_, index) => {
    const prize = prizes[prizes.length < 6 ? index % prizes.length : index] ?? blank
    return isPrizeFirst ? [prize, blank] : [blank, prize]
  }).flat()
}

/** Index of the field where a draw ends: the first field with the prize, or the first without any. -1: the prize isn't on the board. */
export const targetOf = (places: Place[], { isPrize, prizeId }: DrawResult) =>
  places.findIndex((place) => String(place.prizeId) === (isPrize === 1 ? String(prizeId) : '-1'))

/** Default picture of a field. */
export const pictureOf = (place: Place) =>
  `lottery/${place.prizeId === -1 ? 'card_smile' : isPoints(place) ? 'icon_int' : 'icon_cou'}.png`

/** Times in ms between the steps of the light that runs around the grid. The light makes four rounds, becomes slower in the last one, and stops at the cell `target`. */
export const lightSteps = (target: number) =>
  Array.from({ length: 49 + target }, (_, step) => step < 36 ? 80 : 80 + 20 * (step - 35))

/** New rotation of the wheel in degrees: twelve full turns, and on until the sector `target` is under the pointer. */
export const turnTo = (degrees: number, target: number, extra: number) =>
  degrees + 360 - degrees % 360 + 360 * 12 - (target + 1) * 30 + extra

export interface Reading { x: number, y: number, z: number }
const sum = ({ x, y, z }: Reading) => x + y + z

/** Whether the phone was shaken between two readings of its motion sensor. `elapsed`: milliseconds between the readings. */
export const isShaken = (before: Reading, now: Reading, elapsed: number) => Math.abs(sum(now) - sum(before)) / elapsed * 100_000 > 3500

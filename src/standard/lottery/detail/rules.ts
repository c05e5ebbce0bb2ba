import type { DrawActivity, DrawResult, DrawStanding, Prize } from '@/api/lottery'
import { L } from '@/utils/base'
import { localTime } from '@/utils/common'

/** Whether a draw runs: `flag` 0 not yet, 1 now, 2 no more. */
export interface AcState { flag: 0 | 1 | 2, desc: string, time?: string }

export const acStateOf = ({ startTime, endTime }: Pick<DrawActivity, 'startTime' | 'endTime'>, now: number): AcState => {
  const [start, end] = [localTime(startTime)?.getTime(), localTime(endTime)?.getTime()]
  if (start !== undefined && now < start) return { flag: 0, desc: L('活动未开始'), time: startTime }
  if (end !== undefined && now > end) return { flag: 2, desc: L('活动已结束'), time: endTime }
  return { flag: 1, desc: L('剩余可抽奖次数：') }
}

/** Why the member can't draw; while the standing isn't known the mall decides. */
export const obstacleTo = ({ remainNum, integral }: Partial<DrawStanding>, { integralUse }: Pick<DrawActivity, 'integralUse'>) => {
  if (remainNum !== undefined && Number(remainNum) <= 0) return L('您的抽奖次数已用完')
  return integral !== undefined && integral < integralUse ? L('您的抽奖积分不足') : undefined
}

const isPoints = ({ prizeType }: DrawResult) => Number(prizeType) === 1

/** The standing after a draw. */
export const afterDraw = ({ integral = 0, remainNum = 0 }: Partial<DrawStanding>, result: DrawResult, integralUse: number): DrawStanding => ({
  integral: integral - integralUse + (isPoints(result) ? parseInt(result.description ?? '') || 0 : 0),
  remainNum: Math.max(0, remainNum - 1),
})

/** What was won: a number, and what it counts. */
export const worthOf = (result: DrawResult): { value?: number, unit: string } => {
  const { couponType, publishValue, description = '' } = result
  if (isPoints(result)) return { value: parseFloat(description), unit: L('积分') }
  if (couponType === undefined) return { unit: result.prizeName }
  if (Number(couponType) === 2) return { value: Number(publishValue) / 10, unit: L('折') + L('优惠券') }
  if (Number(couponType) !== 4) return { value: parseFloat(description), unit: L('元') + L('优惠券') }
  return Number(publishValue) > 0 ? { value: Number(publishValue), unit: L('元') + L('运费券') } : { unit: L('免运费券') }
}

/** A place on the grid or the wheel; one without a prize has the id -1. */
export type Place = Prize

/** Twelve places, prizes and blanks in turn. Six prizes find room; fewer are repeated. */
export const placesOf = ({ drawPrizeVOList: prizes = [], losePrizeImageUrl, losePrizeDescription }: DrawActivity, isPrizeFirst: boolean): Place[] => {
  const blank: Place = { prizeId: -1, prizeType: 0, prizeName: losePrizeDescription || L('谢谢参与'), prizeImageUrl: losePrizeImageUrl }
  return Array.from({ length: 6 }, (_, index) => {
    const prize = prizes[prizes.length < 6 ? index % prizes.length : index] ?? blank
    return isPrizeFirst ? [prize, blank] : [blank, prize]
  }).flat()
}

/** Where a draw ends: the first place of its prize, or the first blank; -1 when its prize has no place. */
export const targetOf = (places: Place[], { isPrize, prizeId }: DrawResult) =>
  places.findIndex((place) => String(place.prizeId) === (isPrize === 1 ? String(prizeId) : '-1'))

/** The app's own picture, for a place without one. */
export const pictureOf = ({ prizeId, prizeType }: Place) =>
  `lottery/${Number(prizeId) === -1 ? 'card_smile' : Number(prizeType) === 1 ? 'icon_int' : 'icon_cou'}.png`

/** How long each step of the light takes on its way to a cell of the grid: four laps, the last ever slower. */
export const lightSteps = (target: number) =>
  Array.from({ length: 49 + target }, (_, step) => step < 36 ? 80 : 80 + 20 * (step - 35))

/** The wheel's whole turn, in degrees, that brings a sector under the pointer: twelve rounds on from where it stands. */
export const turnTo = (degrees: number, target: number, extra: number) =>
  degrees + 360 - degrees % 360 + 360 * 12 - (target + 1) * 30 + extra

export interface Reading { x: number, y: number, z: number }
const sum = ({ x, y, z }: Reading) => x + y + z

/** Whether the phone was shaken between two readings, this many milliseconds apart. */
export const isShaken = (before: Reading, now: Reading, elapsed: number) => Math.abs(sum(now) - sum(before)) / elapsed * 100_000 > 3500

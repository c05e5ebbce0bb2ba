import type { GoodsProduct, Money } from '@/api/goods'
import { ladderDetail, preSellDetail, seckillDetail, spellDetail, type LadderInfo, type PresaleInfo, type SeckillInfo, type SpellInfo } from '@/api/promotion'
import { localTime, mallNow, msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** 1: before the activity, 2: while it runs, 3: after it. */
export type RunState = 1 | 2 | 3

/** The activity of the chosen product: one of these, or none. */
export interface ActivityInfo {
  secKillInfo?: SeckillInfo
  preSellInfo?: PresaleInfo & { pre_run: RunState }
  pinInfo?: SpellInfo
  ladderInfo?: LadderInfo & { ladder_run: RunState }
}

interface Span { startTime: string, endTime: string }

export const runState = ({ startTime, endTime }: Span, now = mallNow()): RunState => {
  const [start = Infinity, end = 0] = [startTime, endTime].map((time) => localTime(time)?.getTime())
  return now < start ? 1 : now > start && now < end ? 2 : 3
}

/** The activity's details, whatever its kind: for the fields that all kinds have. */
export const anyOf = ({ secKillInfo, preSellInfo, pinInfo, ladderInfo }: ActivityInfo) => secKillInfo ?? preSellInfo ?? pinInfo ?? ladderInfo

/** Whether the activity's banner shows the price: while it is announced or running. */
export const hasActivity = (activity: ActivityInfo) => {
  const { secKillInfo, preSellInfo } = activity
  if (secKillInfo) return [1, 2].includes(secKillInfo.state)
  return preSellInfo ? preSellInfo.pre_run !== 3 : Boolean(anyOf(activity))
}

/** Whether the activity was running when it was last loaded: its price applies only then. The order's check finds later changes. */
export const actiState = ({ secKillInfo, preSellInfo, pinInfo, ladderInfo }: ActivityInfo) =>
  secKillInfo?.state === 2 || preSellInfo?.pre_run === 2 || pinInfo?.state === 1 || ladderInfo?.ladder_run === 2

/** Progress of a ladder group, in percent of the people that its last level needs. */
export const ladderProcess = ({ joinedNum, ruleList }: Pick<LadderInfo, 'joinedNum' | 'ruleList'>) => {
  const needed = ruleList?.at(-1)?.joinGroupNum ?? 0
  return joinedNum < needed ? joinedNum / needed * 100 : 100
}

const presale = (info: PresaleInfo) => {
  const [startTime, endTime] = [info.startTime, info.endTime].map((time) => time.slice(0, 16)) as [string, string]
  return { preSellInfo: { ...info, pre_run: runState(info), startTime, endTime } }
}

/** Data of the response. After an error response, its message is shown, and the goods are sold without the activity. */
const toldOf = async <Info>(call: Promise<Answer<Info>>) => {
  const { state, data, msg: text } = await call
  if (state === 200) return data
  msg(text)
}

/** Loads the activity that a product takes part in. */
export const readActivity = async ({ productId, promotionId, promotionType }: GoodsProduct, isSameCity: boolean): Promise<ActivityInfo> => {
  const query = { productId, promotionId }
  if (promotionType === 103) {
    const info = await toldOf(preSellDetail(query))
    return info ? presale(info) : {}
  }
  if (!promotionId) return {}
  if (promotionType === 104) return { secKillInfo: await toldOf(seckillDetail(query)) }
  if (promotionType === 102) return { pinInfo: await toldOf(spellDetail({ ...query, ...isSameCity && { shopType: 2 } })) }
  if (promotionType !== 105) return {}
  const info = await toldOf(ladderDetail(query))
  return info ? { ladderInfo: { ...info, ladder_run: runState(info) } } : {}
}

/** `changePrice` is paid now; `showPrice` is the whole price. */
export interface WorkingPrices { changePrice: Money, showPrice: Money }

export const workingPrices = ({ productPrice, superPrice }: GoodsProduct, activity: ActivityInfo): WorkingPrices => {
  const same = (price: Money) => ({ changePrice: price, showPrice: price })
  const { secKillInfo, preSellInfo, pinInfo, ladderInfo } = activity
  if (!actiState(activity)) return { changePrice: productPrice, showPrice: Number(superPrice) ? superPrice! : productPrice }
  if (secKillInfo) return same(secKillInfo.seckillPrice)
  if (pinInfo) return same(pinInfo.spellPrice)
  if (ladderInfo) return { changePrice: ladderInfo.advanceDeposit, showPrice: ladderInfo.currentPrice }
  const { type, presellPrice, firstMoney } = preSellInfo!
  return { changePrice: Number(type) === 1 ? firstMoney! : presellPrice, showPrice: presellPrice }
}

/** The largest quantity that the running activity and the stock allow. */
export const mostOf = ({ productStock }: GoodsProduct, activity: ActivityInfo) => {
  const { secKillInfo, preSellInfo, pinInfo, ladderInfo } = activity
  const share = actiState(activity) && Number(secKillInfo?.upperLimit ?? preSellInfo?.buyLimit ?? pinInfo?.buyLimit ?? ladderInfo?.buyLimitNum)
  return share ? Math.min(share, productStock) : productStock
}

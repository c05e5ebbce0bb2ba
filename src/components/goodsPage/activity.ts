import { PresaleType } from '@/api/business'
import { isAmong } from '@/api/codes/code'
import { PromotionType, ShopType, type GoodsProduct, type Money } from '@/api/goods'
import { ActivityState, ladderDetail, preSellDetail, seckillDetail, spellDetail, SpellState, type LadderInfo, type PresaleInfo, type SeckillInfo, type SpellInfo } from '@/api/promotion'
import { localTime, mallNow, msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Activity of the chosen product. At most one field is set. */
export interface ActivityInfo {
  secKillInfo?: SeckillInfo
  preSellInfo?: PresaleInfo & { pre_run: ActivityState }
  pinInfo?: SpellInfo
  ladderInfo?: LadderInfo & { ladder_run: ActivityState }
}

interface Span { startTime: string, endTime: string }

export const runState = ({ startTime, endTime }: Span, now = mallNow()): ActivityState => {
  const [start = Infinity, end = 0] = [startTime, endTime].map((time) => localTime(time)?.getTime())
  if (now < start) return ActivityState.Upcoming
  return now > start && now < end ? ActivityState.Running : ActivityState.Over
}

/** Details of the activity, with the fields that all kinds of activities share. */
export const anyOf = ({ secKillInfo, preSellInfo, pinInfo, ladderInfo }: ActivityInfo) => secKillInfo ?? preSellInfo ?? pinInfo ?? ladderInfo

/** Whether the activity's banner shows the price: while it is announced or running. */
export const hasActivity = (activity: ActivityInfo) => {
  const { secKillInfo, preSellInfo } = activity
  if (secKillInfo) return isAmong(secKillInfo.state, ActivityState.Upcoming, ActivityState.Running)
  return preSellInfo ? preSellInfo.pre_run !== ActivityState.Over : Boolean(anyOf(activity))
}

/** Whether the activity was running when it was loaded. Only then does its price apply. If the activity has ended in the meantime, the server reports this when it checks the order. */
export const actiState = ({ secKillInfo, preSellInfo, pinInfo, ladderInfo }: ActivityInfo) =>
  [secKillInfo?.state, preSellInfo?.pre_run, ladderInfo?.ladder_run].includes(ActivityState.Running) || pinInfo?.state === SpellState.Running

/** Number of people in a ladder group, in percent of the number needed for its last level. */
export const ladderProcess = ({ joinedNum, ruleList }: Pick<LadderInfo, 'joinedNum' | 'ruleList'>) => {
  const needed = ruleList?.at(-1)?.joinGroupNum ?? 0
  return joinedNum < needed ? joinedNum / needed * 100 : 100
}

const presale = (info: PresaleInfo) => {
  const [startTime, endTime] = [info.startTime, info.endTime].map((time) => time.slice(0, 16)) as [string, string]
  return { preSellInfo: { ...info, pre_run: runState(info), startTime, endTime } }
}

/** Returns the response's data. After an error response, shows its message, and the goods are sold without the activity. */
const toldOf = async <Info>(call: Promise<Answer<Info>>) => {
  const { state, data, msg: text } = await call
  if (state === 200) return data
  msg(text)
}

/** Loads the activity that a product takes part in. */
export const readActivity = async ({ productId, promotionId, promotionType }: GoodsProduct, isSameCity: boolean): Promise<ActivityInfo> => {
  const query = { productId, promotionId }
  if (promotionType === PromotionType.Presale) {
    const info = await toldOf(preSellDetail(query))
    return info ? presale(info) : {}
  }
  if (!promotionId) return {}
  if (promotionType === PromotionType.Seckill) return { secKillInfo: await toldOf(seckillDetail(query)) }
  if (promotionType === PromotionType.GroupBuying) return { pinInfo: await toldOf(spellDetail({ ...query, ...isSameCity && { shopType: ShopType.SameCity } })) }
  if (promotionType !== PromotionType.LadderGroup) return {}
  const info = await toldOf(ladderDetail(query))
  return info ? { ladderInfo: { ...info, ladder_run: runState(info) } } : {}
}

/** `changePrice` is the amount due at once, such as a deposit. `showPrice` is the full price. */
export interface WorkingPrices { changePrice: Money, showPrice: Money }

export const workingPrices = ({ productPrice, superPrice }: Pick<GoodsProduct, 'productPrice' | 'superPrice'>, activity: ActivityInfo): WorkingPrices => {
  const same = (price: Money) => ({ changePrice: price, showPrice: price })
  const { secKillInfo, preSellInfo, pinInfo, ladderInfo } = activity
  if (!actiState(activity)) return { changePrice: productPrice, showPrice: Number(superPrice) ? superPrice! : productPrice }
  if (secKillInfo) return same(secKillInfo.seckillPrice)
  if (pinInfo) return same(pinInfo.spellPrice)
  if (ladderInfo) return { changePrice: ladderInfo.advanceDeposit, showPrice: ladderInfo.currentPrice }
  const { type, presellPrice, firstMoney } = preSellInfo!
  return { changePrice: type === PresaleType.Deposit ? firstMoney! : presellPrice, showPrice: presellPrice }
}

/** The largest quantity that the running activity and the stock allow. */
export const mostOf = ({ productStock }: GoodsProduct, activity: ActivityInfo) => {
  const { secKillInfo, preSellInfo, pinInfo, ladderInfo } = activity
  const share = actiState(activity) && (secKillInfo?.upperLimit ?? preSellInfo?.buyLimit ?? pinInfo?.buyLimit ?? ladderInfo?.buyLimitNum)
  return share && share > 0 ? Math.min(share, productStock) : productStock
}

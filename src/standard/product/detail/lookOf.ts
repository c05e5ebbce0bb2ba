import type { GoodsProduct, Money } from '@/api/goods'
import { ActivityState, SpellState } from '@/api/promotion'
import { actiState, workingPrices, type ActivityInfo } from '@/components/goodsPage/activity'
import { openingPrice, type PinButState } from '@/components/goodsPage/priceToSend'

const isTeam = (pinButState: PinButState) => pinButState !== undefined && pinButState !== 'alone'

/** Name and colour of an activity in the spec popup. */
export const lookOf = ({ secKillInfo, preSellInfo, pinInfo, ladderInfo }: ActivityInfo, pinButState: PinButState) => {
  if (secKillInfo?.state === ActivityState.Running) return { tag: '限时秒杀', colour: 'var(--color_seckill_main)' }
  if (preSellInfo && preSellInfo.pre_run !== ActivityState.Upcoming) return { tag: preSellInfo.pre_run === ActivityState.Running ? '预售' : '', colour: 'var(--color_presell_main)' }
  if (ladderInfo) return { tag: '阶梯团', colour: 'var(--color_ladder_main)' }
  return pinInfo && { tag: isTeam(pinButState) ? '拼团' : '', colour: pinInfo.state === SpellState.Running ? 'var(--color_spell_main)' : undefined }
}

/** Price per piece in the spec popup. */
export const popupPrice = (product: GoodsProduct, activity: ActivityInfo, pinButState: PinButState): Money => {
  if (!actiState(activity)) return product.productPrice
  const { pinInfo } = activity
  if (!pinInfo) return workingPrices(product, activity).changePrice
  if (!isTeam(pinButState)) return product.productPrice
  return pinButState === 'join' ? pinInfo.spellPrice : openingPrice(pinInfo)
}

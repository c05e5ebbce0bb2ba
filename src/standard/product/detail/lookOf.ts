import type { GoodsProduct, Money } from '@/api/goods'
import { actiState, workingPrices, type ActivityInfo } from './activity'
import { openingPrice, PinState, type PinButState } from './priceToSend'

/** Name and colour of an activity in the spec popup. */
export const lookOf = ({ secKillInfo, preSellInfo, pinInfo, ladderInfo }: ActivityInfo, pinButState: PinButState) => {
  if (secKillInfo?.state === 2) return { tag: '限时秒杀', colour: 'var(--color_seckill_main)' }
  if (preSellInfo && preSellInfo.pre_run !== 1) return { tag: preSellInfo.pre_run === 2 ? '预售' : '', colour: 'var(--color_presell_main)' }
  if (ladderInfo) return { tag: '阶梯团', colour: 'var(--color_ladder_main)' }
  return pinInfo && { tag: pinButState ? '拼团' : '', colour: pinInfo.state === 1 ? 'var(--color_spell_main)' : undefined }
}

/** Price per piece in the spec popup. */
export const popupPrice = (product: GoodsProduct, activity: ActivityInfo, pinButState: PinButState): Money => {
  if (!actiState(activity)) return product.productPrice
  const { pinInfo } = activity
  if (!pinInfo) return workingPrices(product, activity).changePrice
  if (!pinButState) return product.productPrice
  return pinButState === PinState.join ? pinInfo.spellPrice : openingPrice(pinInfo)
}

import type { Id, Money } from '@/api/goods'
import { readMoment } from '@/composables/useCountdown'
import type { DecoBlock } from '@/utils/decoPage'

export interface ActivityGoods { productId?: Id, goodsId: Id, mainImage?: string, goodsPrice?: Money, marketPrice?: Money }

type Length = number | string

/** Block with the goods of an activity. The mall's staff has chosen the pictures and colours. */
export interface ActivityBlock extends DecoBlock {
  /** `padding_all`: space inside the block. `bjheight`: height of its background panel. The unit is 1/375 of the screen's width. */
  padding_all?: Length
  bjheight?: Length
  /** Background images: `huodo_img` for the panel, `goods_imgBj` for each goods card. */
  huodo_img?: string
  goods_imgBj?: string
  /** `activity_type`: header text in blocks without prices. `centerText`: alignment of the header in all blocks. */
  activity_type?: string
  centerText?: string
  top_margin_text?: Length
  bottom_margin_text?: Length
  left_margin_text?: Length
  right_margin_text?: Length
  /** Text of the header in blocks with prices. In blocks without prices, the label on each goods card. */
  goods_text?: string
  /** Icon in the header of blocks with prices. In blocks without prices, the background of the 1st, 3rd, 5th … label. */
  goods_img1?: string
  /** Background of the prices. In blocks without prices, the background of the 2nd, 4th, 6th … label. */
  goods_img2?: string
  goods_color?: string
  /** End of the activity. In blocks of a fixed height, the remaining time only shows with `isTimes`. */
  goods_times?: string
  isTimes?: unknown
  dataGoods?: { info?: unknown }
  /** Layout of the prices: 1 below each other, 2 beside a text. Any other value hides them. */
  goods_nameType?: number | string
  goods_nameColor?: string
  marketPriceColor?: string
  goods_nametext?: string
}

/** Remaining time of an activity. All values are 0 after its end, or if the end isn't a valid time. */
export const calculateCountdown = (endTime: string | undefined, now: number) => {
  const minutes = Math.max(0, Math.floor(((readMoment(endTime) ?? now) - now) / 60_000))
  return { days: Math.floor(minutes / 1440), hours: Math.floor(minutes / 60) % 24, minutes: minutes % 60 }
}

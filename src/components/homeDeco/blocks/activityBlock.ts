import type { Id, Money } from '@/api/goods'
import { readMoment } from '@/composables/useCountdown'
import type { DecoBlock } from '@/utils/decoPage'

export interface ActivityGoods { productId?: Id, goodsId: Id, mainImage?: string, goodsPrice?: Money, marketPrice?: Money }

type Length = number | string

/** A poster of an activity: its look comes from pictures and colours that the office has chosen. */
export interface ActivityBlock extends DecoBlock {
  /** Space inside the block, and the height of its panel: in units of a screen 375 wide. */
  padding_all?: Length
  bjheight?: Length
  /** Behind the panel, and behind each goods. */
  huodo_img?: string
  goods_imgBj?: string
  /** The header, and how it is aligned. */
  activity_type?: string
  centerText?: string
  top_margin_text?: Length
  bottom_margin_text?: Length
  left_margin_text?: Length
  right_margin_text?: Length
  /** The header of a poster with prices, the label of each goods of one without. */
  goods_text?: string
  /** Icon of the header and ground of a price, or the two labels' pictures by turns. */
  goods_img1?: string
  goods_img2?: string
  goods_color?: string
  /** The end of the activity; `isTimes` shows it on posters of a set height. */
  goods_times?: string
  isTimes?: unknown
  dataGoods?: { info?: unknown }
  /** 1 the two prices one over the other on a picture, 2 beside a text. */
  goods_nameType?: number | string
  goods_nameColor?: string
  marketPriceColor?: string
  goods_nametext?: string
}

/** What is left of an activity in days, hours and minutes; nothing after it, nor when its end can't be read. */
export const calculateCountdown = (endTime: string | undefined, now: number) => {
  const minutes = Math.max(0, Math.floor(((readMoment(endTime) ?? now) - now) / 60_000))
  return { days: Math.floor(minutes / 1440), hours: Math.floor(minutes / 60) % 24, minutes: minutes % 60 }
}

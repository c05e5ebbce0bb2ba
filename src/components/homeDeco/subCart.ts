import { linesOf, type LinedCart } from '@/utils/cartLines'
import type { DecoBlock } from '@/utils/decoPage'

/** Settings of the floating cart. */
export interface SubCartBlock extends DecoBlock {
  /** 1: an outlined button, 2: a filled button, 3: a bar at the bottom of the page. */
  style_type?: number | string
  /** The button's width and height in rpx. */
  size?: number | string
  /** Position of the button's centre, in percent of the page's height. */
  vertical_position?: number | string
  initial_side?: string
}

const between = (value: number | string | undefined, least: number, most: number, usual: number) => Math.min(most, Math.max(least, Number(value) || usual))

export const subCartLook = ({ style_type, size, vertical_position, initial_side }: SubCartBlock) => ({
  style: [1, 2, 3].find((style) => style === Number(style_type)) ?? 2,
  side: between(size, 72, 112, 96),
  position: between(vertical_position, 10, 85, 62),
  isLeft: initial_side === 'left',
})

/** Number of lines and number of pieces in all `carts` together. */
export const countCarts = (...carts: (LinedCart<{ buyNum?: number | string }> | undefined)[]) => {
  const lines = carts.flatMap(linesOf)
  return { kinds: lines.length, pieces: lines.reduce((sum, { buyNum }) => sum + Math.max(0, Number(buyNum) || 0), 0) }
}

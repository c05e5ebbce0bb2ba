import type { DecoItem } from '@/utils/decoLink'
import { rowsOf } from '@/utils/decoPage'

/** A picture of a block, with its own size and the link that it carries. */
export interface DecoPicture extends DecoItem {
  img?: string
  width?: number | string
  height?: number | string
  bg_color?: string
}

/** Drawn so wide, a picture is so high. Without its size it gets a usual one. */
export const heightOf = ({ width, height }: Pick<DecoPicture, 'width' | 'height'>, drawnWidth: number) =>
  drawnWidth * (Number(height) / Number(width) || 0.4)

/** The pictures that are there. */
export const picturesOf = ({ data }: { data?: unknown }) => rowsOf<DecoPicture>(data).filter(({ img }) => img)

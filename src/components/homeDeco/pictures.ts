import type { DecoItem } from '@/utils/decoLink'
import { rowsOf } from '@/utils/decoPage'

/** A picture of a block, with its own size and the link that it carries. */
export interface DecoPicture extends DecoItem {
  img?: string
  width?: number | string
  height?: number | string
  bg_color?: string
}

/** Height of a picture that is drawn `drawnWidth` wide. Pictures of unknown size get a default ratio. */
export const heightOf = ({ width, height }: Pick<DecoPicture, 'width' | 'height'>, drawnWidth: number) =>
  drawnWidth * (Number(height) / Number(width) || 0.4)

/** The block's pictures, without empty entries. */
export const picturesOf = ({ data }: { data?: unknown }) => rowsOf<DecoPicture>(data).filter(({ img }) => img)

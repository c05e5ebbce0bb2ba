import { sideHomeBlocks } from '@/components/homeDeco/sideHome'
import { rowsOf, type DecoBlock } from '@/utils/decoPage'

/** Converts the page's blocks, which the mall's staff have designed, for `HomeDeco`. Blocks with goods show goods of the points mall. */
export const pointsBlocks = (blocks: DecoBlock[] | null) => sideHomeBlocks(blocks, {
  lunbo: ({ top_margin }) => ({ type: 'carousel', top_margin: top_margin ?? 20, isPlain: true }),
  tuijianshangpin: () => ({ type: 'points_goods' }),
  more_tab: ({ data }) => ({ data: rowsOf<object>(data).map((tab) => ({ ...tab, data_type: 'points' })) }),
})

/** Sub-labels for a grid with one or two rows of five places. From five sub-labels on, the last place is a button for the complete list. */
export const shownSubLabels = <Label>(labels: Label[]) => ({
  shown: labels.slice(0, labels.length < 10 ? 4 : 9),
  hasMore: labels.length >= 5,
})

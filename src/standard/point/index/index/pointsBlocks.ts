import { sideHomeBlocks } from '@/components/homeDeco/sideHome'
import { rowsOf, type DecoBlock } from '@/utils/decoPage'

/** Converts the decoration's blocks for the renderer. Its goods are those of the points mall, with prices in points. */
export const pointsBlocks = (blocks: DecoBlock[] | null) => sideHomeBlocks(blocks, {
  lunbo: ({ top_margin }) => ({ type: 'carousel', top_margin: top_margin ?? 20, isPlain: true }),
  tuijianshangpin: () => ({ type: 'points_goods' }),
  more_tab: ({ data }) => ({ data: rowsOf<object>(data).map((tab) => ({ ...tab, data_type: 'points' })) }),
})

/** Fills one or two rows of five places. From five sub-labels on, the last place leads to the complete list. */
export const shownSubLabels = <Label>(labels: Label[]) => ({
  shown: labels.slice(0, labels.length < 10 ? 4 : 9),
  hasMore: labels.length >= 5,
})

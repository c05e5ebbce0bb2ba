import { sideHomeBlocks } from '@/components/homeDeco/sideHome'
import { rowsOf, type DecoBlock } from '@/utils/decoPage'

/** The blocks as the renderer takes them: goods are the points mall's, at its prices. */
export const pointsBlocks = (blocks: DecoBlock[] | null) => sideHomeBlocks(blocks, {
  lunbo: ({ top_margin }) => ({ type: 'carousel', top_margin: top_margin ?? 20, isPlain: true }),
  tuijianshangpin: () => ({ type: 'points_goods' }),
  more_tab: ({ data }) => ({ data: rowsOf<object>(data).map((tab) => ({ ...tab, data_type: 'points' })) }),
})

/** Of five sub-labels and more the last place leads to all of them. */
export const shownSubLabels = <Label>(labels: Label[]) => ({
  shown: labels.slice(0, labels.length < 10 ? 4 : 9),
  hasMore: labels.length >= 5,
})

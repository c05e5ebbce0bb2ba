import { rowsOf, type DecoBlock } from '@/utils/decoPage'

/** What the points mall draws of a decoration. */
const drawn = ['top_cat_nav', 'gonggao', 'nav', 'kefu', 'fuwenben', 'tupianzuhe', 'cube', 'hot_area', 'dapei', 'fzx', 'fzkb', 'lunbo', 'tuijianshangpin', 'more_tab']

const own: Record<string, (block: DecoBlock) => object | undefined> = {
  // The colour of the text is that of the style.
  gonggao: ({ show_style }: DecoBlock & { show_style?: string }) => show_style === 'three' ? undefined : { textColor: undefined },
  tuijianshangpin: () => ({ type: 'points_goods' }),
  more_tab: ({ data }) => ({ data: rowsOf<object>(data).map((tab) => ({ ...tab, data_type: 'points' })) }),
}

/** The blocks as the renderer takes them: goods are the points mall's, at its prices. */
export const pointsBlocks = (blocks: DecoBlock[] | null) => blocks && blocks.flatMap((block) => {
  const changes = own[block.type] ? own[block.type]!(block) : {}
  return drawn.includes(block.type) && changes ? [{ ...block, ...changes }] : []
})

/** Of five sub-labels and more the last place leads to all of them. */
export const shownSubLabels = <Label>(labels: Label[]) => ({
  shown: labels.slice(0, labels.length < 10 ? 4 : 9),
  hasMore: labels.length >= 5,
})

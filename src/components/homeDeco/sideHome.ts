import type { DecoBlock } from '@/utils/decoPage'

/** Block types that can be used on the home pages of the points mall and of the promoters. */
const drawn = ['top_cat_nav', 'gonggao', 'nav', 'kefu', 'fuwenben', 'tupianzuhe', 'cube', 'hot_area', 'dapei', 'fzx', 'fzkb', 'lunbo', 'tuijianshangpin', 'more_tab']

/** Adapts a block to the home page of the points mall or of the promoters. Returns the fields to change, or undefined to leave the block out. */
type Change = (block: DecoBlock) => object | undefined

// Scrolling texts with the style "three" are left out. All others get the text colour of their style.
const gonggao: Change = ({ show_style }: DecoBlock & { show_style?: string }) => show_style === 'three' ? undefined : { textColor: undefined }

/** Blocks for the home page of the points mall or of the promoters. `own` contains a change for some of the block types. */
export const sideHomeBlocks = (blocks: DecoBlock[] | null, own: Record<string, Change>) => blocks && blocks.flatMap((block) => {
  const change = { gonggao, ...own }[block.type]
  const changes = change ? change(block) : {}
  return drawn.includes(block.type) && changes ? [{ ...block, ...changes }] : []
})

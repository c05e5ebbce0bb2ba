import type { DecoBlock } from '@/utils/decoPage'

/** The homes beside the mall's own, of the points mall and of its promoters, draw these types. */
const drawn = ['top_cat_nav', 'gonggao', 'nav', 'kefu', 'fuwenben', 'tupianzuhe', 'cube', 'hot_area', 'dapei', 'fzx', 'fzkb', 'lunbo', 'tuijianshangpin', 'more_tab']

/** A block as its home draws it; undefined leaves it out. */
type Change = (block: DecoBlock) => object | undefined

// The colour of the text is that of the style.
const gonggao: Change = ({ show_style }: DecoBlock & { show_style?: string }) => show_style === 'three' ? undefined : { textColor: undefined }

/** What such a home draws of a decoration, with the changes that it makes to single types. */
export const sideHomeBlocks = (blocks: DecoBlock[] | null, own: Record<string, Change>) => blocks && blocks.flatMap((block) => {
  const change = { gonggao, ...own }[block.type]
  const changes = change ? change(block) : {}
  return drawn.includes(block.type) && changes ? [{ ...block, ...changes }] : []
})

import type { DecoBlock } from '@/utils/decoPage'

/** Block types that the homes of the points mall and of the promoters can show. */
const drawn = ['top_cat_nav', 'gonggao', 'nav', 'kefu', 'fuwenben', 'tupianzuhe', 'cube', 'hot_area', 'dapei', 'fzx', 'fzkb', 'lunbo', 'tuijianshangpin', 'more_tab']

/** Returns changes for a block on such a home, or undefined to leave the block out. */
type Change = (block: DecoBlock) => object | undefined

// These homes leave out notices of the style "three". Other notices get the text colour of their style.
const gonggao: Change = ({ show_style }: DecoBlock & { show_style?: string }) => show_style === 'three' ? undefined : { textColor: undefined }

/** The blocks that such a home shows. `own` holds its changes for single block types. */
export const sideHomeBlocks = (blocks: DecoBlock[] | null, own: Record<string, Change>) => blocks && blocks.flatMap((block) => {
  const change = { gonggao, ...own }[block.type]
  const changes = change ? change(block) : {}
  return drawn.includes(block.type) && changes ? [{ ...block, ...changes }] : []
})

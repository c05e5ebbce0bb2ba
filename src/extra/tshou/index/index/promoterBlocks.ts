import { sideHomeBlocks } from '@/components/homeDeco/sideHome'
import type { DecoBlock } from '@/utils/decoPage'

/** Converts the blocks of the promoters' home for the renderer. */
export const promoterBlocks = (blocks: DecoBlock[] | null) => sideHomeBlocks(blocks, {
  // Plain carousel, without the background picture that the mall's home has.
  lunbo: ({ top_margin }) => ({ type: 'carousel', top_margin: top_margin ?? 0, isPlain: true }),
  // A blank space shows only its margins.
  fzkb: () => ({ text: 0 }),
})

import { sideHomeBlocks } from '@/components/homeDeco/sideHome'
import type { DecoBlock } from '@/utils/decoPage'

/** Converts the blocks of the promoters' home for the renderer. */
export const promoterBlocks = (blocks: DecoBlock[] | null) => sideHomeBlocks(blocks, {
  // Plain carousel, without the background picture that the mall's home has.
  lunbo: ({ top_margin }) => ({ type: 'carousel', top_margin: top_margin ?? 0, isPlain: true }),
  // Removes the blank space's own height (`text`), so that only its margins remain.
  fzkb: () => ({ text: 0 }),
})

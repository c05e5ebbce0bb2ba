import { sideHomeBlocks } from '@/components/homeDeco/sideHome'
import type { DecoBlock } from '@/utils/decoPage'

/** The blocks as the renderer takes them. */
export const promoterBlocks = (blocks: DecoBlock[] | null) => sideHomeBlocks(blocks, {
  // Pictures that take turns, without the scene that the mall's home sets behind them.
  lunbo: ({ top_margin }) => ({ type: 'carousel', top_margin: top_margin ?? 0, isPlain: true }),
  // Of a blank space only its margins show.
  fzkb: () => ({ text: 0 }),
})

import { sideHomeBlocks } from '@/components/homeDeco/sideHome'
import type { DecoBlock } from '@/utils/decoPage'
import TsLunbo from './TsLunbo.vue'
import TsRecommended from './TsRecommended.vue'
import TsSortList from './TsSortList.vue'

/** Drawn with the promoters' own cards and links. */
export const ownBlocks = { lunbo: TsLunbo, tuijianshangpin: TsRecommended, more_tab: TsSortList }

/** Of a blank space only its margins show. */
export const promoterBlocks = (blocks: DecoBlock[] | null) => sideHomeBlocks(blocks, { fzkb: () => ({ text: 0 }) })

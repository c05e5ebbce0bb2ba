import { inject, provide, type InjectionKey } from 'vue'
import type { Id } from '@/api/goods'
import type { DecoItem, LinkHost } from '@/utils/decoLink'

/** Data and functions that a page provides to its blocks. */
export interface Deco {
  /** Kind of home page: "home", "o2o_home" for same-city stores, "integral" for the points mall, or "Ts" for promoters. Empty on other pages. */
  readonly homeType?: string
  readonly storeId?: Id
  readonly isNearby?: boolean
  /** Height in px of the bar that lies over the page. */
  readonly topHight?: number
  /** State of the carousel at the top of the page (`TopCatNav`): index of the current picture, and whether the carousel has moved yet. */
  readonly top: { slide: number, isSwiped: boolean }
  /** Opens the page that a block's link leads to. */
  skipTo: (type: string | undefined, item: DecoItem, place?: LinkHost['place']) => void
  needLogin: () => void
  /** Called after goods were added to the cart. */
  cartUpdate: () => void
  /** Passes a carousel's background image and colour to the bar over the page. */
  currentColorurl: (look: { bjimg: string, bg_color: string }) => void
}

const key: InjectionKey<Deco> = Symbol('deco')

export const provideDeco = (deco: Deco) => provide(key, deco)
export const useDeco = () => inject(key)!

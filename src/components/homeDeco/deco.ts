import { inject, provide, type InjectionKey } from 'vue'
import type { Id } from '@/api/goods'
import type { DecoItem, LinkHost } from '@/utils/decoLink'

/** What the blocks of a decorated page know of it, and what they can ask of its renderer. */
export interface Deco {
  /** "home" or "o2o_home"; nothing on other pages. */
  readonly homeType?: string
  readonly storeId?: Id
  /** Height in px of the bar that lies over the page. */
  readonly topHight?: number
  /** Which of its pictures the carousel on the coloured band shows. */
  readonly top: { slide: number, isSwiped: boolean }
  /** Follows a link. */
  skipTo: (type: string | undefined, item: DecoItem, place?: LinkHost['place']) => void
  needLogin: () => void
  /** A goods went into the cart. */
  cartUpdate: () => void
  /** How the bar over the page looks from now on. */
  currentColorurl: (look: { bjimg: string, bg_color: string }) => void
}

const key: InjectionKey<Deco> = Symbol('deco')

export const provideDeco = (deco: Deco) => provide(key, deco)
export const useDeco = () => inject(key)!

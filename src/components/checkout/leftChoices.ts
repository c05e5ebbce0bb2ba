import { shallowReactive } from 'vue'
import { GoodsKind, type Id } from '@/api/goods'
import { useStore } from '@/store'
import { mallNow } from '@/utils/common'

interface LeftChoices {
  /** 2: pickup, 3: delivery. */
  method: 2 | 3
  /** Booked time, as the order names it. */
  time?: string
  /** Phone number for the pickup, unless it is the member's own. */
  mobile?: string
}

/** Time in ms after which a new checkout counts as another order: dinner shouldn't come at the time that was chosen for an abandoned lunch. */
const keptFor = 1_800_000
const all = shallowReactive(new Map<string, LeftChoices & { leftAt: number }>())

/**
 * The member's choices in a same-city store's checkout that was left without an order, for example to add goods. The store's carts and its next
 * checkout begin with them. Services, which are always used in the store, have choices of their own.
 */
export const leftChoices = (storeId: Id, isVG: GoodsKind = GoodsKind.Physical) => {
  const key = [useStore().userInfo.memberId, storeId, isVG].join()
  const get = () => {
    const found = all.get(key)
    return found && mallNow() - found.leftAt < keptFor ? found : undefined
  }
  const keep = (choices: LeftChoices) => void all.set(key, { ...choices, leftAt: mallNow() })
  return {
    get,
    keep,
    forget: () => void all.delete(key),
    /** For another delivery method that the buyer chooses in a cart. Without a checkout before, the cart alone keeps it. */
    changeMethod(method: LeftChoices['method']) {
      const found = get()
      if (found) keep({ ...found, method })
    },
  }
}

import { shallowReactive } from 'vue'
import { GoodsKind, type Id } from '@/api/goods'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { mallNow } from '@/utils/common'
import type { DeliverMethod } from '../cart/sameCity'

interface Choices {
  method?: DeliverMethod
  /** Booked time, as the order names it. */
  time?: string
  /** Phone number for the pickup, unless it is the member's own. */
  mobile?: string
  /** Remark for the seller, for example about ingredients. */
  remark?: string
}
interface Kept extends Choices { keptAt: number }

/** Time in ms after which a checkout counts as another order: dinner shouldn't come at the time that was chosen for an abandoned lunch. */
const keptFor = 1_800_000
/** Whether choices that were kept at this time still belong to the order that the buyer is about to place. */
export const isRecent = ({ keptAt }: { keptAt: number }) => mallNow() - keptAt < keptFor

/** Also in the phone's storage: the phone may close the app while the buyer uses another app. */
const all = shallowReactive(new Map(storage.get<[string, Kept][]>('sameCityChoices')))
const save = () => storage.set('sameCityChoices', [...all].filter(([, choices]) => isRecent(choices)))

/**
 * The member's choices for the next order from a same-city store. Its carts and its checkout share them, so that they survive the way back from
 * the checkout, for example to add goods. Services, which are always used in the store, have choices of their own.
 */
export const sameCityChoices = (storeId: Id, isVG: GoodsKind = GoodsKind.Physical) => {
  const key = [useStore().memberId, storeId, isVG].join()
  const get = (): Choices => {
    const found = all.get(key)
    return found && isRecent(found) ? found : {}
  }
  const put = (choices: Choices) => {
    all.set(key, { ...choices, keptAt: mallNow() })
    save()
  }
  return {
    get,
    keep: (choices: Choices) => {
      const { method, time, ...others } = get()
      // A time chosen for a pickup doesn't suit a delivery.
      put({ ...others, time: choices.method === method ? time : undefined, ...choices })
    },
    /** Keeps the choices from now on when the buyer leaves the checkout, which may have been open for hours. Does nothing once the order is placed. */
    renew: () => {
      const found = all.get(key)
      if (found) put(found)
    },
    forget: () => {
      all.delete(key)
      save()
    },
  }
}

import { shallowRef, watch } from 'vue'
import type { CartData } from '@/api/business'
import { useStore } from '@/store'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'

/**
 * The cart on the screen, and a queue for the requests that change it. Changes by the buyer show at once. When no request is
 * left, the latest response shows: so a late one doesn't undo a newer change, and a refused change is reverted.
 */
export const useCartCalls = () => {
  const store = useStore()
  const cart = shallowRef<CartData>()
  let answered: CartData | undefined
  let turn: Promise<unknown> = Promise.resolve()
  let open = 0

  /** Keeps responses from changing the cart on the screen until the returned function is called. */
  const hold = () => {
    open += 1
    return () => {
      open -= 1
      if (!open) cart.value = answered
    }
  }

  const ask = async (call: () => Promise<Answer<CartData>>, session: number) => {
    const isOver = () => session !== store.loginSessionVersion
    if (isOver()) return undefined
    const answer = await call()
    if (isOver()) return undefined
    // An error response may contain the current cart, too.
    if (answer.data?.storeCartGroupList) answered = answer.data
    return answer
  }

  /** Runs a request that changes the cart. Resolves to undefined if no response came, or if the login has changed meanwhile. */
  const run = (call: () => Promise<Answer<CartData>>) => {
    const { loginSessionVersion } = store
    const release = hold()
    const answer = turn
      .then(() => ask(call, loginSessionVersion))
      .catch(ifLost)
      .finally(release)
    turn = Promise.allSettled([answer])
    return answer
  }

  watch(() => store.loginSessionVersion, () => {
    answered = undefined
    cart.value = undefined
  }, { flush: 'sync' })

  return { cart, hold, run, whenDone: () => turn }
}

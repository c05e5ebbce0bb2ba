import { shallowRef, watch } from 'vue'
import type { CartData } from '@/api/business'
import { useStore } from '@/store'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'

/**
 * The cart on the screen, and a queue for the requests that change it. The buyer's changes show at once. The cart from the server
 * shows only when no request is left in the queue: an earlier response would undo newer changes on the screen. If the server has
 * refused a change, the change disappears at that moment.
 */
export const useCartCalls = () => {
  const store = useStore()
  const cart = shallowRef<CartData>()
  let answered: CartData | undefined
  let turn: Promise<unknown> = Promise.resolve()
  let open = 0
  const waiting: (() => void)[] = []

  /** Keeps responses from changing the cart on the screen until the returned function is called. */
  const hold = () => {
    open += 1
    return () => {
      open -= 1
      if (open) return
      cart.value = answered
      waiting.splice(0).forEach((goOn) => goOn())
    }
  }
  /** Resolves once the cart on the screen contains the results of all requests. */
  const whenShown = () => new Promise<void>((resolve) => open ? void waiting.push(resolve) : resolve())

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

  return { cart, hold, run, whenDone: () => turn, whenShown }
}

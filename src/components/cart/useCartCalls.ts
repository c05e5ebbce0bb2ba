import { shallowRef, watch } from 'vue'
import type { CartData } from '@/api/business'
import { useStore } from '@/store'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'

/**
 * A cart on the screen, and the calls that change it, one after another. What the buyer does shows at once. When nothing
 * is on its way any more the cart shows as it was last answered: no late answer undoes a newer change, and a refused one goes back.
 */
export const useCartCalls = () => {
  const store = useStore()
  const cart = shallowRef<CartData>()
  let answered: CartData | undefined
  let turn: Promise<unknown> = Promise.resolve()
  let open = 0

  /** Keeps the cart as the buyer sees it until the returned function is called. */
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
    // A refusal may bring along what the mall holds, too.
    if (answer.data?.storeCartGroupList) answered = answer.data
    return answer
  }

  /** Undefined when no answer came, or somebody else has logged in meanwhile. */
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

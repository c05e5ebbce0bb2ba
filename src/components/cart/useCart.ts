import { computed, reactive, ref, watch } from 'vue'
import * as business from '@/api/business'
import type { CartLine, CartPart, CartScene, LinePromotion } from '@/api/business'
import type { Id } from '@/api/goods'
import { TransportError } from '@/shell'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { getCartNum, msg } from '@/utils/common'
import { guestKeeper, idsOf, memberKeeper } from './keepers'
import { cartLines, changeLines, isShort, isTicked, keyOf, orderOf, tickLines } from './lines'
import { useCartCalls } from './useCartCalls'
import { useQuantities } from './useQuantities'

const ifLost = (error: unknown) => {
  if (!(error instanceof TransportError)) throw error
  return undefined
}

/** One of the buyer's carts, a member's or a guest's, with all that can be done to it; of same-city stores all or one. */
export const useCart = (scene: CartScene, storeId: Id = 0) => {
  const store = useStore()
  const part: CartPart = scene === 'o2o' ? { cartScene: scene, storeId } : { cartScene: scene }
  const keeper = computed(() => store.hasLogin ? memberKeeper(part) : guestKeeper(scene))
  const { cart, hold, run, whenDone } = useCartCalls()
  const { gather, drop, flush } = useQuantities(hold)

  /** Shows why the mall has refused something. */
  const tell = (answer: Awaited<ReturnType<typeof run>>) => {
    if (answer && answer.state !== 200) msg(answer.msg)
    return answer?.state === 200
  }
  /** After a lost answer the cart shows what the mall holds; the buyer hears of it when that isn't what he had chosen. */
  const change = (call: Parameters<typeof run>[0]) => run(async () => {
    const answer = await call().catch(ifLost)
    if (answer) return answer
    const held = await keeper.value.read().catch(ifLost)
    const isTaken = held?.state === 200 && orderOf(held.data) === orderOf(cart.value)
    if (!isTaken) msg(L('网络异常，请稍后重试'))
    return held ?? { state: 255, msg: '', data: cart.value! }
  })

  const hasFailed = ref(false)
  const load = async () => {
    hasFailed.value = !tell(await run(() => keeper.value.read()))
  }

  // While managing, lines that are short of stock can be picked too, to be taken out. Only the phone knows of that.
  const isManaging = ref(false)
  const spared = reactive(new Set<string>())
  const isPicked = (line: CartLine) => isShort(line) ? isManaging.value && !spared.has(keyOf(line)) : isTicked(line)
  const manage = (isOn: boolean) => {
    spared.clear()
    isManaging.value = isOn && Boolean(cart.value?.storeCartGroupList.length)
  }
  watch(cart, () => isManaging.value && !cart.value?.storeCartGroupList.length && manage(false))

  const pick = async (lines: CartLine[], isOn: boolean) => {
    lines.filter(isShort).forEach((line) => isOn ? spared.delete(keyOf(line)) : spared.add(keyOf(line)))
    if (!cart.value || lines.every(isShort)) return undefined
    const answer = change(() => keeper.value.tick(lines, isOn))
    cart.value = tickLines(cart.value, lines.filter((line) => !isShort(line)), isOn)
    return answer
  }

  const setNumber = (line: CartLine, buyNum: number) => {
    if (!cart.value || Number(line.buyNum) === buyNum) return
    gather(keyOf(line), async () => tell(await change(() => keeper.value.setNumber(line, buyNum))))
    cart.value = changeLines(cart.value, [line], (old) => ({ ...old, buyNum }))
  }

  /** For lines that go: nothing more is to be said of them, and the tab's badge follows. */
  const takeOut = async (lines: CartLine[], call: Parameters<typeof run>[0]) => {
    const going = run(call)
    lines.forEach((line) => drop(keyOf(line)))
    const answer = await going
    if (answer?.state === 200) void getCartNum()
    return answer
  }

  return reactive({
    scene,
    isMember: computed(() => store.hasLogin),
    data: cart,
    lines: computed(() => cartLines(cart.value)),
    isManaging,
    load,
    hasFailed,
    manage,
    isPicked,
    pick,
    pickAll: async (lines: CartLine[], isOn: boolean) => tell(await pick(lines, isOn)),
    setNumber,
    /** Sends waiting quantities and waits for all calls. False when the mall would order something else than the buyer saw. */
    flush: async () => {
      const shown = orderOf(cart.value)
      const isTaken = await flush()
      await whenDone()
      return isTaken && shown === orderOf(cart.value)
    },
    remove: (lines: CartLine[]) => takeOut(lines, () => keeper.value.remove(lines)),
    collect: (lines: CartLine[]) => takeOut(lines, async () => {
      const answer = await business.moveToCollection({ ...part, cartIds: idsOf(lines) })
      return { ...answer, data: { ...answer.data, isShowCollectBtn: true } }
    }),
    changePromotion: ({ cartId = '' }: CartLine, { promotionDes, promotionId, promotionType }: LinePromotion) =>
      run(() => business.changePromotion({ ...part, cartId, promotionDescription: promotionDes, promotionId, promotionType })),
    clearInvalid: (lines: CartLine[]) => run(async () => {
      const answer = await business.emptyInvalid({ ...part, cartIds: idsOf(lines) })
      return answer.state === 200 ? business.cartList(part) : answer
    }),
  })
}

export type CartModel = ReturnType<typeof useCart>

import { computed, reactive, ref, watch } from 'vue'
import * as business from '@/api/business'
import type { CartData, CartLine, CartPart, CartScene, LinePromotion } from '@/api/business'
import { AnswerState } from '@/api/codes/answer'
import type { Id } from '@/api/goods'
import { events, useEvent, useMissingPart } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { getCartNum, msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import { guestKeeper, idsOf, memberKeeper } from './keepers'
import { cartLines, changeLines, isShort, isTicked, keyOf, orderOf, tickLines } from './lines'
import { useCartCalls } from './useCartCalls'
import { useQuantities } from './useQuantities'

/** One of the buyer's carts with all its actions, for members and guests. `storeId` limits the same-city cart to one store. */
export const useCart = (scene: CartScene, storeId: Id = 0) => {
  const store = useStore()
  const part: CartPart = scene === 'o2o' ? { cartScene: scene, storeId } : { cartScene: scene }
  const keeper = computed(() => store.hasLogin ? memberKeeper(part) : guestKeeper(scene))
  const { cart, hold, run, whenDone, whenShown } = useCartCalls()
  const { gather, drop, flush } = useQuantities(hold)

  const tell = (answer: Awaited<ReturnType<typeof run>>) => {
    if (answer && answer.state !== 200) msg(answer.msg)
    return answer?.state === 200
  }
  /**
   * Changes the cart and returns the response if that succeeded. Otherwise shows an error and loads the cart again, which may
   * have changed on another phone. After a lost response, `isDone` checks in that cart whether the change was made.
   */
  const change = async (call: Parameters<typeof run>[0], isDone: (held: CartData) => boolean) => {
    const answer = await run(async () => {
      const lost = { state: AnswerState.Refused, msg: L('网络异常，请稍后重试') }
      const answered = await call().catch(ifLost)
      if (answered?.state === 200 || answered?.data?.storeCartGroupList) return answered
      const held = await keeper.value.read().catch(ifLost)
      if (answered) return held?.state === 200 ? { ...answered, data: held.data } : answered
      if (held?.state !== 200) return { ...lost, data: cart.value! }
      return isDone(held.data) ? { ...held, msg: '' } : { ...lost, data: held.data }
    })
    events.emit('cartChanged', { scene, by: cart })
    return tell(answer) ? answer : undefined
  }
  /** Whether the server's cart has the same selected lines and quantities as the cart on the screen. */
  const isAsSeen = (held: CartData) => orderOf(held) === orderOf(cart.value)
  const areGone = (lines: CartLine[]) => {
    const keys = lines.map(keyOf)
    return (held: CartData) => ![...cartLines(held), ...held.invalidList].some((line) => keys.includes(keyOf(line)))
  }

  // A failed reload is reported to the page: the old cart on the screen may still hold goods that have been ordered meanwhile.
  const missing = useMissingPart()
  const hasFailed = ref(false)
  /** Whether the page has asked for this cart. Otherwise there is nothing to keep up to date. */
  let isWanted = false
  const load = async () => {
    isWanted = true
    missing.clear()
    const answer = await run(() => keeper.value.read())
    hasFailed.value = !tell(answer)
    if (hasFailed.value) missing.report(load, Boolean(answer) && !cart.value)
  }
  // Loads changes from other pages at once, also while this page is covered: after the return, a quick tap on "+" would set the old number plus one.
  // On a slow network, such a change may be reported only after the return.
  useEvent('cartChanged', (change) => {
    if (change.scene === scene && change.by !== cart && isWanted) void load()
  })

  // In edit mode (`isManaging`), goods that are out of stock are selected, too, so that the buyer can delete them. `spared` contains the keys of
  // those that the buyer has deselected. The server stores no selection for such goods, so only this page knows it.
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
    if (!cart.value || lines.every(isShort)) return
    const answer = change(() => keeper.value.tick(lines, isOn), isAsSeen)
    cart.value = tickLines(cart.value, lines.filter((line) => !isShort(line)), isOn)
    await answer
  }

  const setNumber = (line: CartLine, buyNum: number) => {
    if (!cart.value || line.buyNum === buyNum) return
    store.cartScene = scene
    gather(keyOf(line), async () => Boolean(await change(() => keeper.value.setNumber(line, buyNum), isAsSeen)))
    cart.value = changeLines(cart.value, [line], (old) => ({ ...old, buyNum }))
  }

  /** Takes lines out of the cart: `call` deletes them or moves them to the favourites. Cancels changes of their quantities that haven't been sent yet. */
  const takeOut = async (lines: CartLine[], call: Parameters<typeof run>[0]) => {
    const going = change(call, areGone(lines))
    lines.forEach((line) => drop(keyOf(line)))
    const answer = await going
    if (answer) void getCartNum()
    return answer
  }

  return reactive({
    scene,
    isMember: computed(() => store.hasLogin),
    data: cart,
    lines: computed(() => cartLines(cart.value)),
    isManaging,
    load,
    whenShown,
    hasFailed,
    manage,
    isPicked,
    pick,
    setNumber,
    /** Sends the changed quantities that are still waiting. Returns false if the server's cart then differs from what the buyer saw. */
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
      change(
        () => business.changePromotion({ ...part, cartId, promotionDescription: promotionDes, promotionId, promotionType }),
        (held) => cartLines(held).some((line) => line.cartId === cartId && String(line.promotionId) === String(promotionId)),
      ),
    clearInvalid: (lines: CartLine[]) => change(async () => {
      const answer = await business.emptyInvalid({ ...part, cartIds: idsOf(lines) })
      return answer.state === 200 ? business.cartList(part) : answer
    }, areGone(lines)),
  })
}

export type CartModel = ReturnType<typeof useCart>

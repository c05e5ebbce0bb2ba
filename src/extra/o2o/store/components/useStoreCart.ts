import { computed, reactive, watch, type Ref } from 'vue'
import { DeliverMethod, type CartLine } from '@/api/business'
import { AnswerState } from '@/api/codes/answer'
import { calculateDeliveryFee, type GoodsRow, type Id } from '@/api/goods'
import type { StoreDetail } from '@/api/seller'
import { oneLess } from '@/components/cart/lines'
import { missingAmount } from '@/components/cart/sameCity'
import { useCart } from '@/components/cart/useCart'
import { sameCityChoices } from '@/components/checkout/sameCityChoices'
import { useAnswer } from '@/composables/useAnswer'
import { putInCart } from '@/composables/putInCart'
import { useBusy } from '@/composables/useBusy'
import { tellCartBuyNum } from '@/composables/useCartBuyNum'
import { useFirstPieces } from '@/composables/useFirstPieces'
import { useOrderCheck } from '@/composables/useOrderCheck'
import { onHide, onShow, onUnload } from '@/shell'
import { useLocation } from '@/store/location'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { countPieces } from '@/utils/o2oPurchaseLimit'
import { kvrStatEvent } from '@/utils/stat'
import { isPickupOnly } from '@/utils/storeRecord'
import { hasFees } from './deliveryTerms'

export const piecesIn = (lines: { buyNum: number }[]) => lines.reduce((sum, { buyNum }) => sum + buyNum, 0)

/** The cart of one same-city store, shared by the rows of its goods, the bar at the page's foot and the cart's sheet. */
export const useStoreCart = (storeId: Id, storeInfo: Ref<StoreDetail | undefined>) => {
  const cart = useCart('o2o', storeId)
  /** Loads the cart. Guests have no cart on these pages, because they must log in before they can add goods. */
  const getStoreCart = async () => {
    if (cart.isMember && Number(storeId) > 0) await cart.load()
  }
  /** Loads the cart before the first piece is added, as the cart may already contain some. A failure shows a message. */
  const whenKnown = async () => {
    await getStoreCart()
    if (!cart.data) msg(L('网络异常，请稍后重试'))
    return Boolean(cart.data)
  }
  // Goods cards on other pages show these quantities, too; goods that were removed count 0.
  watch(() => countPieces(cart.data), (now, before) => {
    const gone = Object.fromEntries(Object.keys(before).map((goodsId) => [goodsId, 0]))
    tellCartBuyNum({ scene: 'o2o', cartBuyNumMap: { ...gone, ...now } })
  })
  onShow(() => {
    const choices = sameCityChoices(storeId)
    // If this page has been open for hours, the method of an abandoned order doesn't apply to the next one.
    if (!choices.get().method) choices.forget()
    void getStoreCart()
  })
  onHide(() => void cart.flush())
  onUnload(() => void cart.flush())

  const isPickup = computed({
    get: () => {
      const { method } = sameCityChoices(storeId).get()
      return method ? method === DeliverMethod.Pickup : isPickupOnly(storeInfo.value ?? {})
    },
    set: (isChosen) => sameCityChoices(storeId).keep({ method: isChosen ? DeliverMethod.Pickup : DeliverMethod.SameCity }),
  })

  const group = computed(() => cart.data?.storeCartGroupList[0])
  const goodsCount = computed(() => piecesIn(cart.lines))
  const goodsAmount = computed(() => group.value ? cart.data?.goodsAmount ?? 0 : 0)
  const deliverDiff = computed(() =>
    missingAmount({ ...storeInfo.value, totalAmount: goodsAmount.value }, isPickup.value ? DeliverMethod.Pickup : DeliverMethod.SameCity))

  // If the cart lacks the delivery fee, the server estimates it.
  const estimate = useAnswer(calculateDeliveryFee, { isExtra: true })
  const productInfo = computed(() => group.value && !hasFees(group.value) ? cart.lines.map(({ productId, buyNum }) => `${productId}-${buyNum}`).join() : '')
  watch(productInfo, (asked) => {
    const { latitude, longitude } = useLocation().areaGetter
    if (asked) void estimate.load({ productInfo: asked, ...latitude && longitude && { latitude, longitude } })
  })
  const fee = computed(() => {
    const told = group.value && hasFees(group.value) ? group.value.o2oEstimatedDeliveryFee : productInfo.value && estimate.data.value
    return Number(told || told === 0 ? told : storeInfo.value?.basicDeliveryFee) || 0
  })

  /** Adds pieces to the cart; the server decides whether that is possible. */
  const add = async (goods: GoodsRow, number: number, productId = goods.defaultProductId ?? goods.productId) => {
    await cart.flush()
    const done = await putInCart('o2o', { productId, storeId: goods.storeId, number })
    if (!done) return false
    msg(done.msg)
    void kvrStatEvent({ behaviorType: 'cart', goodsId: goods.goodsId, storeId: goods.storeId ?? storeId })
    // Until the cart has been loaded again, it lacks these pieces: the next tap would set too low a number.
    await cart.whenShown()
    return true
  }
  const { comingOf, addOne, whenIn } = useFirstPieces<GoodsRow>(add)

  const removal = useBusy()
  /** Removes one piece; the last one removes the line. */
  const takeOne = (line: CartLine) => {
    const rest = oneLess(line)
    if (rest) cart.setNumber(line, rest)
    else void removal.run(async () => {
      if (await cart.remove([line])) msg(L('删除成功'))
    }, line.cartId)
  }

  const { run } = useBusy(L('加载中'))
  const { checkOut } = useOrderCheck()
  const goCheck = () => run(async () => {
    // The server creates the order from its own cart, which needs the latest quantities first.
    await whenIn()
    if (!goodsCount.value || !await cart.flush() || deliverDiff.value) return
    const part = { cartScene: 'o2o', storeId } as const
    const answer = await checkOut({ isCart: true, autoAdjustLimitQuantity: true, ...part }, { ifcart: 1, mType: isPickup.value ? 2 : 1, ...part })
    if (!answer || answer.state === 200) return
    const found = answer.state === AnswerState.OrderException ? answer.data : undefined
    // Some goods may have sold out, or the server has lowered their quantity. The reloaded cart shows which, and selects only the others.
    await getStoreCart()
    msg(found?.stateValue || answer.msg)
  })

  return reactive({
    cart,
    group,
    goodsCount,
    checkedCount: computed(() => piecesIn(cart.lines.filter(cart.isPicked))),
    goodsAmount,
    isPickup,
    deliverDiff,
    fee,
    getStoreCart,
    whenKnown,
    add,
    addOne,
    comingOf,
    whenIn,
    takeOne,
    goCheck,
  })
}

export type StoreCart = ReturnType<typeof useStoreCart>

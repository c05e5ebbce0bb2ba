import { computed, reactive, ref, watch } from 'vue'
import { cartList, changeNum, checkedCarts, checkOrder, deleteCarts, DeliverMethod, type CartData, type CartLine, type CartPart } from '@/api/business'
import { AnswerState } from '@/api/codes/answer'
import { ShopType, type Id } from '@/api/goods'
import { storeDetail } from '@/api/seller'
import { idsOf } from '@/components/cart/keepers'
import { isTicked, oneLess } from '@/components/cart/lines'
import { sameCityChoices } from '@/components/checkout/sameCityChoices'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { useConfirmation } from '@/composables/useOrderCheck'
import { modal, useIsLeft } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'
import { logError, useLiveRoom } from '../room'
import { asAmount, deliveryDiffOf, isAdjusted, hasNoDelivery, roomLines, summaryOf, type LiveCartPart } from './cart'
import { sharedRead } from './sharedRead'

/** The cart's lines for the room on the screen, and their checkout. Keeps the summary in `room.cart` up to date. */
export const useLiveCart = () => {
  const room = useLiveRoom()
  const store = useStore()
  const openConfirmation = useConfirmation()
  const isLeft = useIsLeft()
  const part = computed<LiveCartPart>(() => {
    const { live_id: liveId = 0, liveDetail } = room.currentLive ?? {}
    return { liveId, storeId: liveDetail?.storeId || 0, isO2o: room.currentShopType === ShopType.SameCity }
  })
  /** `part` as text: a reloaded room with the same values doesn't count as a change. */
  const partKey = computed(() => JSON.stringify(part.value))
  const getSceneParams = (): CartPart => part.value.isO2o ? { cartScene: 'o2o', storeId: part.value.storeId } : { cartScene: 'normal' }

  const { data: cart, hasFailed, load, forget } = useAnswer(cartList, { ofMember: true, isExtra: true })
  const found = computed(() => roomLines(cart.value ?? {}, part.value))
  const cartItems = computed(() => found.value.cartItems)
  const cartGroup = computed(() => found.value.cartGroup)

  const isLoading = ref(false)
  /** Reloads the cart. Returns true if its lines are up to date. */
  const refreshLiveCart = sharedRead(async () => {
    const { liveId, storeId, isO2o } = part.value
    if (!store.hasLogin || !Number(liveId) || isO2o && !Number(storeId)) {
      forget()
      return true
    }
    isLoading.value = true
    const isRead = await load(getSceneParams())
    isLoading.value = false
    return isRead
  })

  const { data: storeInfo, load: readStore, forget: forgetStore } = useAnswer((storeId: Id) => storeDetail(storeId))
  watch(partKey, () => {
    const { storeId, isO2o } = part.value
    forget()
    forgetStore()
    if (isO2o && Number(storeId)) void readStore(storeId)
  }, { immediate: true })
  watch(() => store.hasLogin, () => refreshLiveCart())
  room.on('activate', () => void refreshLiveCart())

  const isPickup = computed(() => {
    const { method } = part.value.isO2o ? sameCityChoices(part.value.storeId).get() : {}
    return method ? method === DeliverMethod.Pickup : Boolean(storeInfo.value) && hasNoDelivery(storeInfo.value!)
  })
  const checkedItems = computed(() => cartItems.value.filter(isTicked))
  const deliveryDiff = computed(() => storeInfo.value ? deliveryDiffOf(checkedItems.value, storeInfo.value, isPickup.value) : 0)
  const { isBusy: checkingOrder, run: runCheckout } = useBusy(L('加载中'))
  const checkoutDisabled = computed(() => !checkedItems.value.length || deliveryDiff.value > 0 || checkingOrder.value)
  watch([cartItems, checkoutDisabled], () => void (room.cart = summaryOf(cartItems.value, checkoutDisabled.value)), { flush: 'sync' })

  const { isBusy: isChanging, run: runChange } = useBusy()
  let change: Promise<unknown> | undefined
  /** Runs one change at a time and ignores taps meanwhile. Afterwards, even after a failure, the cart shows the server's data. */
  const requestChange = (call: (scene: CartPart) => Promise<Answer<CartData>>) => {
    if (isChanging.value) return
    const asked = partKey.value
    change = runChange(async () => {
      const answer = await call(getSceneParams()).catch(ifLost)
      msg(answer ? answer.msg : L('网络异常，请稍后重试'))
      const isWhole = answer?.state === 200 && Array.isArray(answer.data?.storeCartGroupList)
      if (isWhole && asked === partKey.value) cart.value = answer.data
      else await refreshLiveCart()
    })
  }

  const ask = (content: string) => modal({ title: L('提示'), content, confirmColor: 'var(--color_video_main)' })
  const remove = (lines: CartLine[]) => requestChange((scene) => deleteCarts({ cartIds: idsOf(lines), ...scene }))
  const tick = (lines: CartLine[], isOn: boolean) => {
    if (lines.length) requestChange((scene) => checkedCarts({ cartIds: idsOf(lines), checked: isOn ? 1 : 0, ...scene }))
  }
  const changeBuyNum = async (line: CartLine, step: 1 | -1) => {
    const number = step > 0 ? line.buyNum + 1 : oneLess(line)
    if (number >= 1) requestChange((scene) => changeNum({ cartId: line.cartId!, number, ...scene }))
    else if (await ask(L('确定删除该商品吗？'))) remove([line])
  }
  const clear = async () => {
    if (cartItems.value.length && await ask(L('确定清空购物车?'))) remove(cartItems.value)
  }

  /** Message that explains why the order can't be confirmed yet; undefined if it can. */
  const validateCheckout = () => {
    if (!checkedItems.value.length) return L('请选择结算商品')
    if (!deliveryDiff.value) return undefined
    return L('还差') + asAmount(deliveryDiff.value) + (isPickup.value ? L('元起提') : L('元起送'))
  }
  /** Opens the order's confirmation page, or returns an error message. If the server reduces quantities to a limit, the order is checked again. */
  const goCheck = async (isSecond = false): Promise<string | undefined> => {
    if (!await refreshLiveCart()) return L('购物车结算失败，请稍后重试')
    const complaint = validateCheckout()
    if (complaint) return complaint
    const { liveId } = part.value
    const scene = getSceneParams()
    const { state, data, msg: text } = await checkOrder({ isCart: true, autoAdjustLimitQuantity: true, liveId, ...scene })
    if (state === 200) return void openConfirmation({ ifcart: 1, liveId, mType: isPickup.value ? 2 : 1, ...scene })
    if (state === AnswerState.OrderException && isAdjusted(data) && !isSecond) return goCheck(true)
    void refreshLiveCart()
    return data?.stateValue || text
  }
  const refreshAndCheck = () => runCheckout(async () => {
    await change
    const complaint = await goCheck().catch((error: unknown) => {
      logError('live_cart_checkout', error)
      return L('购物车结算失败，请稍后重试')
    })
    if (!isLeft()) msg(complaint)
  })

  return reactive({
    cartItems, cartGroup, checkedItems, isPickup, deliveryDiff, checkoutDisabled, isLoading, hasFailed,
    isO2o: computed(() => part.value.isO2o),
    refreshLiveCart, tick, changeBuyNum, clear, refreshAndCheck,
  })
}
export type LiveCart = ReturnType<typeof useLiveCart>

import { computed, ref, type Ref } from 'vue'
import type { Id } from '@/api/goods'
import { actiState, mostOf } from '@/components/goodsPage/activity'
import type { PinButState } from '@/components/goodsPage/priceToSend'
import { putInCart } from '@/composables/putInCart'
import { useBusy } from '@/composables/useBusy'
import { useBuyNumber, type NumberStep } from '@/composables/useBuyNumber'
import { recountCart } from '@/composables/useCartBuyNum'
import { useBuyNow } from '@/composables/useOrderCheck'
import { isChosen } from '@/composables/useSpecChoice'
import { storage } from '@/shell'
import { useStore } from '@/store'
import { addGuestLine, L } from '@/utils/base'
import { msg } from '@/utils/common'
import { effectiveLimit } from '@/utils/o2oPurchaseLimit'
import { kvrStatEvent } from '@/utils/stat'
import type { PopupKind, PurchaseAction } from './buttons'
import { buyNowBody, confirmQuery, decided, liveFields, type Purchase } from './order'
import type { Goods } from './useGoods'

interface Host {
  liveId: number
  specPopup: Readonly<Ref<{ open: () => void, close: () => boolean | undefined } | null>>
  exceptionPopup: Parameters<typeof useBuyNow>[0]
  /** `teamId`: the group-buying team that the guest wants to join. */
  askLogin: (teamId?: Id) => void
  /** Whether buying is impossible, because the goods can't be delivered to the chosen place. */
  isBlocked: () => boolean
  /** Id of the chosen delivery address. */
  addressId: () => unknown
  onNumber: () => void
  onAdded: () => void
}

const pinStates: Partial<Record<PopupKind, PinButState>> = { pinAlone: 'alone', pinLeague: 'open', joinLeague: 'join' }

/** Lets the buyer choose a product and its quantity, then adds it to the cart or opens the order confirmation. */
export const usePurchase = (goods: Goods, host: Host) => {
  const { goodsData, isSameCity, defaultProduct, specs, number, activity, productId, isComplete } = goods
  const store = useStore()
  /** Set once the buyer opens the spec popup. The page then loads the popup for problems with the order. */
  const isBuying = ref(false)
  const showSpecModelType = ref<'add' | 'buy' | ''>('')
  const pinButState = ref<PinButState>()
  const spellTeamId = ref<Id>(0)
  const { run } = useBusy()
  const { found, buyNow, goNext } = useBuyNow(host.exceptionPopup)

  const { noEdit, change, isAllowed, syncLimit } = useBuyNumber(() => ({
    limit: effectiveLimit(goodsData.value ?? {}),
    most: defaultProduct.value && mostOf(defaultProduct.value, activity.value),
  }), number)

  const purchase = computed<Purchase>(() => ({
    goods: goodsData.value!,
    isSameCity: isSameCity.value,
    product: defaultProduct.value!,
    productId: productId.value,
    activity: activity.value,
    number: number.value,
    pinButState: pinButState.value,
    spellTeamId: spellTeamId.value,
    liveId: host.liveId,
    isSuper: store.isSuper,
  }))

  const showSpecModel = (kind: PopupKind) => {
    if (host.isBlocked()) return
    isBuying.value = true
    const isGroup = Boolean(activity.value.pinInfo)
    if (kind === 'add' || kind === 'buy') showSpecModelType.value = kind
    else if (isGroup) pinButState.value = pinStates[kind] ?? 'either'
    else showSpecModelType.value = ''
    syncLimit()
    host.specPopup.value?.open()
  }

  const handleJoinGroup = (teamId: Id) => {
    spellTeamId.value = teamId
    showSpecModel('joinLeague')
  }

  const editNum = (step: NumberStep, typed?: string) => {
    const result = change(step, typed)
    const isUnasked = step === 'add' ? result === 'refused' : step === 'edit' && result === 'cut' && !actiState(activity.value)
    if (!isUnasked) host.onNumber()
  }

  const finishAdding = (text: string | undefined, duration?: number) => {
    host.specPopup.value?.close()
    void kvrStatEvent({ behaviorType: 'cart', goodsId: goodsData.value!.goodsId, storeId: goodsData.value!.storeInf?.storeId ?? '' })
    msg(text, 'none', duration)
    host.onAdded()
  }

  const addForMember = async () => {
    const pieces = { productId: productId.value, number: number.value, ...liveFields(purchase.value) }
    const scene = isSameCity.value ? 'o2o' : 'normal'
    const answer = await putInCart(scene, pieces)
    if (!answer) return
    finishAdding(answer.msg)
    void recountCart(scene)
  }

  const addForGuest = () => {
    const { goodsId, goodsName, storeInf } = goodsData.value!
    const { productPrice, productStock, goodsPics } = defaultProduct.value!
    const chosen = specs.value.flatMap(({ specValueList }) => specValueList.filter(isChosen))
    try {
      addGuestLine('normal', { storeId: storeInf?.storeId, storeName: storeInf?.storeName, isLive: host.liveId }, {
        buyNum: number.value,
        goodsId: Number(goodsId),
        productId: Number(productId.value),
        productImage: goodsPics?.[0],
        goodsName,
        isChecked: 1,
        productPrice,
        productStock,
        specValues: chosen.map(({ specValue }) => `${specValue} `).join(''),
      })
    } catch {
      return msg(L('加入购物车失败，请重试'))
    }
    finishAdding(L('加入购物车成功！'), 700)
  }

  const addCart = () => run(async () => {
    if (!store.hasLogin && (isSameCity.value || host.liveId > 0)) return host.askLogin()
    if (!await isComplete() || !isAllowed()) return
    return store.hasLogin ? addForMember() : addForGuest()
  })

  const buy = (isAlone: boolean) => run(async () => {
    if (!store.hasLogin) return host.askLogin(pinButState.value === 'join' ? spellTeamId.value : undefined)
    if (!await isComplete() || !isAllowed()) return
    // If the buyer has closed the popup while the choice was being checked, the purchase is cancelled.
    if (!host.specPopup.value?.close()) return
    change('edit')
    // The goods may be sent to a place that isn't one of the member's addresses. The next order then still begins with the address used last.
    const addressId = host.addressId()
    if (addressId) storage.set('addressId', addressId)
    const ordered = decided(purchase.value, isAlone)
    await buyNow(buyNowBody(ordered), confirmQuery(ordered))
  })

  const act = (action: PurchaseAction) => action === 'addCart' ? addCart() : buy(action === 'aloneBuy')

  return {
    showSpecModelType, pinButState, noEdit, found, isBuying,
    showSpecModel, handleJoinGroup, editNum, act, goNext,
  }
}

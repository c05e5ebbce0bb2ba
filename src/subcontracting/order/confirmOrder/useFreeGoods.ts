import { ref, shallowRef } from 'vue'
import { freeGoodsPopup, type FreeGoodsOffer } from '@/api/business'
import type { Id } from '@/api/goods'
import { receiveCoupon } from '@/api/promotion'
import { useBusy } from '@/composables/useBusy'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { isYes } from './order'
import type { useCheck } from './useCheck'
import type { OrderDesk } from './useOrder'

/** A product that a same-city store gives with an order. It comes and goes with the platform coupon that pays for it. */
export const useFreeGoods = ({ order, onConfirmed, confirmOrder, platform_red: takeCoupon }: OrderDesk, testConfirmOrder: ReturnType<typeof useCheck>['testConfirmOrder']) => {
  const freeGoodsInfo = shallowRef<Partial<FreeGoodsOffer>>({})
  const isOffered = ref(false)
  const { isBusy: freeGoodsLoading, run: receive } = useBusy()
  const { run: change } = useBusy(L('加载中'))

  const queryFreeGoodsPopup = async () => {
    const { isCart, storeId, productId } = order.route
    const answer = await freeGoodsPopup({ storeId: storeId!, isCart, productId }).catch(() => undefined)
    if (answer?.state !== 200) msg(answer ? answer.msg : L('免费商品信息获取失败'))
    else if (isYes(answer.data?.showPopup)) return answer.data!
    return undefined
  }

  let isAsked = false
  onConfirmed(async () => {
    if (isAsked || !order.o2o_methodType || order.route.orderSn) return
    isAsked = true
    const offer = await queryFreeGoodsPopup()
    if (!offer) return
    freeGoodsInfo.value = offer
    isOffered.value = true
  })

  /** Calculates the order with a free goods, or without one; when that fails all is as before. */
  const putIn = async (additionalProductId: Id | undefined, platformCouponCode: string, isAllowed: () => unknown = () => true) => {
    const { platformCouponCode: code, additionalProductId: productId } = order
    Object.assign(order, { additionalProductId, platformCouponCode })
    const isDone = Boolean(await isAllowed()) && await confirmOrder(2)
    if (!isDone) Object.assign(order, { platformCouponCode: code, additionalProductId: productId })
    return isDone
  }

  const receiveFreeGoods = () => receive(async () => {
    let offer: Partial<FreeGoodsOffer> | undefined = freeGoodsInfo.value
    if (isYes(offer.needReceiveCoupon) && offer.couponId) {
      const answer = await receiveCoupon(offer.couponId).catch(() => undefined)
      if (answer?.state !== 200) return msg(answer ? answer.msg : L('免费商品领取失败'))
      offer = await queryFreeGoodsPopup()
    }
    if (!offer?.productId || !offer.couponCode) return msg(L('免费商品优惠券信息异常'))
    freeGoodsInfo.value = offer
    if (await putIn(offer.productId, offer.couponCode)) isOffered.value = false
  })

  /** Another platform coupon; the mall is asked first whether the goods may come, or go, with it. */
  const platform_red = (code: string) => {
    const isTaken = Boolean(order.additionalProductId)
    const { productId, couponCode } = freeGoodsInfo.value
    const offered = !isTaken && code && code === couponCode ? productId : undefined
    if (!isTaken && !offered) return takeCoupon(code)
    return change(() => putIn(offered, code, () => testConfirmOrder({ checkOnly: true })))
  }

  return { freeGoodsInfo, isOffered, freeGoodsLoading, receiveFreeGoods, platform_red }
}

import { ref, watch } from 'vue'
import { AnswerState, Calculation, freeGoodsPopup } from '@/api/business'
import type { Id } from '@/api/goods'
import { receiveCoupon } from '@/api/promotion'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { foundIn, useOnce } from '@/composables/useOnce'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { useCheck } from './useCheck'
import type { OrderDesk } from './useOrder'

/** Creates a handler for failed requests that shows `text`. */
const tell = (text: string) => (error: unknown): undefined => {
  ifLost(error)
  msg(L(text))
}

/** Free goods that a same-city store adds to an order. They are added and removed together with the platform coupon that pays for them. */
export const useFreeGoods = ({ order, confirmOrder, platform_red: takeCoupon }: OrderDesk, testConfirmOrder: ReturnType<typeof useCheck>['testConfirmOrder']) => {
  const isOffered = ref(false)
  const { isBusy: freeGoodsLoading, run: receive } = useBusy()
  const { run: once, isUnsettled } = useOnce()
  const { run: change } = useBusy(L('加载中'))

  const { isCart, storeId = 0, productId } = order.route
  /** Without `showPopup`, there is no offer. */
  const askOffer = async () => {
    const answer = await freeGoodsPopup({ storeId, isCart, productId }).catch(tell('免费商品信息获取失败'))
    return { state: AnswerState.Refused, msg: '', ...answer, data: answer?.data?.showPopup ? answer.data : undefined }
  }
  const { data: freeGoodsInfo, load } = useAnswer(askOffer, { onData: (offer) => void (isOffered.value = Boolean(offer)) })
  watch(() => order.allData, () => {
    if (order.o2o_methodType && !order.route.orderSn) void load()
  }, { once: true })

  /** Recalculates the order with free goods, or without them. After a failure, the previous choice is restored. */
  const putIn = async (additionalProductId: Id | undefined, platformCouponCode: string, isAllowed: () => unknown = () => true) => {
    const { platformCouponCode: code, additionalProductId: free } = order
    Object.assign(order, { additionalProductId, platformCouponCode })
    const isDone = Boolean(await isAllowed()) && await confirmOrder(Calculation.Update)
    if (!isDone) Object.assign(order, { platformCouponCode: code, additionalProductId: free })
    return isDone
  }

  const receiveFreeGoods = () => receive(async () => {
    const { needReceiveCoupon, couponId } = freeGoodsInfo.value!
    if (needReceiveCoupon && couponId) {
      const received = await once({ send: () => receiveCoupon(couponId), find: () => foundIn(askOffer(), (offer) => Boolean(offer?.couponCode), '') })
      if (isUnsettled()) msg(L('免费商品领取失败'))
      if (!received || !await load()) return
    }
    const { productId: free, couponCode } = freeGoodsInfo.value ?? {}
    if (!free || !couponCode) return msg(L('免费商品优惠券信息异常'))
    if (await putIn(free, couponCode)) isOffered.value = false
  })

  /** Changes the platform coupon. When that adds or removes the free goods, the order is checked first. */
  const platform_red = (code: string) => {
    const isTaken = Boolean(order.additionalProductId)
    const offered = !isTaken && code && code === freeGoodsInfo.value?.couponCode ? freeGoodsInfo.value.productId : undefined
    if (!isTaken && !offered) return takeCoupon(code)
    return change(() => putIn(offered, code, () => testConfirmOrder({ checkOnly: true }).catch(tell('平台优惠券切换失败'))))
  }

  return { freeGoodsInfo, isOffered, freeGoodsLoading, receiveFreeGoods, platform_red }
}

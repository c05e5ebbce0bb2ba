import { computed, ref, watch } from 'vue'
import { checkSaleArea, DeliverMethod, OrderProblem, type OrderCheckException } from '@/api/business'
import { GoodsKind } from '@/api/goods'
import { writtenOn } from '@/components/checkout/addresses'
import { useAnswer } from '@/composables/useAnswer'
import { L } from '@/utils/base'
import { deliverMethodOf } from './order'
import { getCartSceneParams } from './requests'
import type { OrderDesk } from './useOrder'

/** Checks whether the goods can be sent to the chosen address. `showException` shows the goods that can't. */
export const useSaleArea = ({ order }: OrderDesk, showException: (exception: OrderCheckException) => void) => {
  const restrictTip = ref(false)
  const goods = computed(() => order.goodsData.flatMap(({ productList }) => productList ?? []))
  /** The address to check; undefined for goods that aren't sent as parcels. */
  const place = computed(() =>
    order.isVG === GoodsKind.Physical && order.goodsData.every((group) => deliverMethodOf(order, group) === DeliverMethod.Express) ? order.orderAddress : undefined)

  const tell = () => {
    restrictTip.value = restrictFlag.value
    if (missing.value.length && !restrictFlag.value) showException({ state: OrderProblem.NotDelivered, stateValue: L('以下产品不支持当前地址配送'), productList: missing.value })
  }
  // If this request fails, nothing is lost: at the submission, the server checks the address again.
  const { data: found, load, forget } = useAnswer(checkSaleArea, { isExtra: true, onData: tell, onRefused: ({ data }) => data })
  /** An order from a live room contains only the goods that were added there, but the server checks all goods selected in the cart. */
  const isOrdered = (name: string) => !order.route.liveId || goods.value.some(({ goodsName }) => goodsName === name)
  const missing = computed(() => found.value?.state === OrderProblem.NotDelivered ? found.value.productList?.filter(({ goodsName }) => isOrdered(goodsName)) ?? [] : [])
  const restrictFlag = computed(() => missing.value.length > 0 && missing.value.length === goods.value.length)

  let answer: Promise<unknown> = Promise.resolve()
  const ask = () => {
    const { isCart, productId, numbers } = order.route
    restrictTip.value = false
    if (place.value) answer = load({ addressId: place.value.addressId, ...getCartSceneParams(order), products: isCart ? undefined : `${productId}-${numbers}` })
    else forget()
  }
  // Checks again only when the address or the goods have changed.
  watch(() => order.allData && JSON.stringify([writtenOn(place.value), goods.value.map(({ goodsName, specValues, buyNum }) => [goodsName, specValues, buyNum])]), ask, { flush: 'sync' })

  /** Before submitting: whether all goods can be sent to the address. If not, the problem shows once more. */
  const isServed = async () => {
    await answer
    if (missing.value.length) tell()
    return !missing.value.length
  }

  return { restrictFlag, restrictTip, isServed }
}

import { ref } from 'vue'
import type { OrderCheckException } from '@/api/business'
import { getCurLanguage as L } from '@/utils/base'
import { checkSaleArea } from '../actions'
import { getCartSceneParams } from './requests'
import type { OrderDesk } from './useOrder'

/** Whether the goods are sent to the chosen address; `showException` lists those that aren't. */
export const useSaleArea = ({ order, onConfirmed }: OrderDesk, showException: (exception: OrderCheckException) => void) => {
  const restrictFlag = ref(false)
  const restrictTip = ref(false)
  const restrict = (isRestricted: boolean) => void (restrictFlag.value = restrictTip.value = isRestricted)

  /** The last store's part decides, and only parcels have an area. */
  const addressOf = () => (order.goodsData.at(-1)?.deliverMethod ?? 1) === 1 && order.isVG === 1 ? order.orderAddress?.addressId : undefined

  let asked: ReturnType<typeof addressOf>
  const ask = async () => {
    const addressId = asked = addressOf()
    if (addressId === undefined) {
      restrict(false)
      return true
    }
    const { isCart, productId, numbers } = order.route
    const answer = await checkSaleArea(addressId, isCart ? undefined : { productId, number: numbers }, getCartSceneParams(order)).catch(() => undefined)
    if (addressId !== asked) return false
    if (!answer) asked = undefined
    const missing = answer?.state === 15 ? answer.productList : []
    const hasAll = missing.length > 0 && missing.length === order.goodsData.flatMap(({ productList }) => productList).length
    restrict(hasAll)
    if (missing.length && !hasAll) showException({ state: 15, stateValue: L('以下产品不支持当前地址配送'), productList: missing })
    return !missing.length
  }

  let answer = Promise.resolve(true)
  /** Tells whether all goods are sent there. */
  const checkSaleAreaRetrict = () => answer = ask()
  /** The same before an order: waits for the answer, and shows once more what isn't sent. */
  const isServed = async () => await answer || checkSaleAreaRetrict()

  // Once for each address.
  onConfirmed(() => (asked === undefined || addressOf() !== asked) && void checkSaleAreaRetrict())

  return { restrictFlag, restrictTip, isServed, checkSaleAreaRetrict }
}

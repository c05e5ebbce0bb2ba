import { reactive } from 'vue'
import { addressList } from '@/api/address'
import type { ReserveField } from '@/api/business'
import { GoodsKind, type Id } from '@/api/goods'
import { confirmPointsOrder, type PointsOrderConfirm } from '@/api/integral'
import type { MemberAddress } from '@/api/member'
import { getPreferredAddress, lastAddressId } from '@/components/checkout/addresses'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { openPage, storage } from '@/shell'
import { msg } from '@/utils/common'

export interface PointsDesk {
  route: { productId: string, number: string }
  orderAddress?: MemberAddress
  /** Prices and points of the order, calculated by the server. */
  allData?: PointsOrderConfirm
  isVG: GoodsKind
  virtualPre: ReserveField[]
  useIntegral: number
  invoiceId?: Id
  invoice_content?: Id
  remark: string
}

/** Highest number of points that the buyer can use; the default. If the member has too few points for each choice, the highest of all. */
const mostPoints = ({ integralList = [], integralAmount, memberIntegral }: PointsOrderConfirm) =>
  integralList.filter((points) => points <= memberIntegral).at(-1) || integralList.at(-1) || integralAmount

/** Data of a points order that isn't submitted yet: address, points to use, and the resulting price. */
export const usePointsOrder = ({ productId = '', number = '1' }: Record<string, string | undefined>) => {
  const order = reactive<PointsDesk>({ route: { productId, number }, isVG: GoodsKind.Physical, virtualPre: [], useIntegral: 0, remark: '' })
  /** Latest request for the price. `wanted`: the points sent with this request; undefined for the default. */
  let calculation: Promise<boolean>
  let wanted: number | undefined

  const confirm = (useIntegral?: number) => confirmPointsOrder({ productId: Number(productId), number: Number(number), useIntegral })
  /** By default, the server uses as many points as possible, even if the member has fewer. Asks again then, with points that the member has. */
  const confirmAffordable = async () => {
    const answer = await confirm()
    if (answer.state !== 200 || answer.data.integralAmount <= answer.data.memberIntegral) return answer
    const most = mostPoints(answer.data)
    return most <= answer.data.memberIntegral ? confirm(most) : answer
  }
  const { hasFailed, load: calculate } = useAnswer(
    (useIntegral?: number) => useIntegral === undefined ? confirmAffordable() : confirm(useIntegral),
    {
      onData(data) {
        if (!order.allData) takeFirst(data)
        order.useIntegral = wanted ?? mostPoints(data)
        order.allData = data
      },
      // An error response leaves the points and the price on the page unchanged.
      onRefused({ msg: text }) {
        msg(text)
        wanted = order.useIntegral
        return order.allData
      },
    },
  )
  const takeFirst = ({ isVirtualGoods, reserveNameList = [] }: PointsOrderConfirm) => {
    order.isVG = isVirtualGoods
    order.virtualPre = reserveNameList.map((field) => ({ ...field, reserveValue: '' }))
  }
  const workOut = (useIntegral?: number) => {
    wanted = useIntegral
    return calculation = calculate(useIntegral)
  }
  /** Requests the price again, by default with the same points. */
  const confirmOrder = (useIntegral = order.allData && order.useIntegral) => workOut(useIntegral)
  /** Loads the new price after a price change. If the buyer had chosen the maximum number of points, the new maximum is chosen. Otherwise, the buyer would have to pay the difference in money. */
  const takeNewPrice = () => {
    const { useIntegral, allData } = order
    return workOut(useIntegral && useIntegral === mostPoints(allData!) ? undefined : useIntegral)
  }
  /** Waits for the price with the latest choice of points, so that the order isn't submitted with an earlier choice. */
  const isWorkedOut = async () => await calculation || workOut(wanted)

  const { data: book, load: readAddress } = useAnswer(() => addressList(), {
    onData: ({ list }) => void (order.orderAddress = getPreferredAddress(list, order.orderAddress?.addressId ?? lastAddressId(list))),
  })
  // The chosen address may have been edited or deleted.
  useChange(['addressChanged'], readAddress, { onReturn: true })

  /** Called by the address book when the buyer has chosen an address. */
  const changeAddress = (address: MemberAddress) => {
    order.orderAddress = address
    storage.set('addressId', address.addressId)
    void confirmOrder()
  }
  const operateAddress = () => openPage('/pages/address/list', { source: 1, sourceId: order.orderAddress?.addressId ?? '' })

  void confirmOrder()
  void readAddress()
  return { order, hasFailed, book, confirmOrder, takeNewPrice, isWorkedOut, readAddress, changeAddress, operateAddress }
}

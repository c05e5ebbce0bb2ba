import { reactive } from 'vue'
import { addressList } from '@/api/address'
import type { ReserveField } from '@/api/business'
import { GoodsKind, type Id } from '@/api/goods'
import { confirmPointsOrder, type PointsOrderConfirm } from '@/api/integral'
import type { MemberAddress } from '@/api/member'
import { getPreferredAddress } from '@/components/checkout/addresses'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { openPage } from '@/shell'
import { msg } from '@/utils/common'

export interface PointsDesk {
  route: { productId: string, number: string }
  orderAddress?: MemberAddress
  /** The server's latest calculation of the order. */
  allData?: PointsOrderConfirm
  isVG: GoodsKind
  virtualPre: ReserveField[]
  useIntegral: number
  invoiceId?: Id
  invoice_content?: Id
  remark: string
}

/** By default, as much as possible is paid in points. */
const mostPoints = ({ integralList = [], integralAmount }: PointsOrderConfirm) => integralList.at(-1) || integralAmount

/** An order in the points mall before it is submitted: its address, and how much of it is paid in points. */
export const usePointsOrder = ({ productId = '', number = '1' }: Record<string, string | undefined>) => {
  const order = reactive<PointsDesk>({ route: { productId, number }, isVG: GoodsKind.Physical, virtualPre: [], useIntegral: 0, remark: '' })
  /** The latest calculation, and the points requested with it. They are used once the server has accepted them. */
  let calculation: Promise<boolean>
  let wanted: number | undefined

  const { hasFailed, load: calculate } = useAnswer(
    (useIntegral?: number) => confirmPointsOrder({ productId: Number(productId), number: Number(number), useIntegral }),
    {
      onData(data) {
        if (!order.allData) takeFirst(data)
        order.useIntegral = wanted ?? mostPoints(data)
        order.allData = data
      },
      // After an error response, the points and the sum on the page stay valid.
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
  /** Calculates the order again, with other points if given. */
  const confirmOrder = (useIntegral = order.allData && order.useIntegral) => workOut(useIntegral)
  /** After a price change, a buyer who used as many points as possible does so again. Otherwise the difference would cost money. */
  const takeNewPrice = () => {
    const { useIntegral, allData } = order
    return workOut(useIntegral && useIntegral === mostPoints(allData!) ? undefined : useIntegral)
  }
  /** Resolves once the latest choice of points is calculated: no order is submitted with the points chosen before. */
  const isWorkedOut = async () => await calculation || workOut(wanted)

  const { data: book, load: readAddress } = useAnswer(() => addressList(), {
    onData: ({ list }) => void (order.orderAddress = getPreferredAddress(list, order.orderAddress?.addressId)),
  })
  // The chosen address may have been edited or deleted.
  useChange(['addressChanged'], readAddress, { onReturn: true })

  /** Called by the address book when the buyer has chosen an address. */
  const changeAddress = (address: MemberAddress) => {
    order.orderAddress = address
    void confirmOrder()
  }
  const operateAddress = () => openPage('/pages/address/list', { source: 1, sourceId: order.orderAddress?.addressId ?? '' })

  void confirmOrder()
  void readAddress()
  return { order, hasFailed, book, confirmOrder, takeNewPrice, isWorkedOut, readAddress, changeAddress, operateAddress }
}

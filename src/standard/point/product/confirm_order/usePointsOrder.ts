import { reactive } from 'vue'
import { addressList } from '@/api/address'
import type { ReserveField } from '@/api/business'
import type { Id } from '@/api/goods'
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
  /** The mall's last word on what it costs. */
  allData?: PointsOrderConfirm
  /** 1 physical, 2 virtual goods. */
  isVG: number
  virtualPre: ReserveField[]
  useIntegral: number
  invoiceId?: Id
  invoice_content?: Id
  remark: string
}

/** Who has said nothing pays as much in points as he can. */
const mostPoints = ({ integralList = [], integralAmount }: PointsOrderConfirm) => integralList.at(-1) || integralAmount

/** A product of the points mall on its way to an order: where it goes, and how much of it is paid in points. */
export const usePointsOrder = ({ productId = '', number = '1' }: Record<string, string | undefined>) => {
  const order = reactive<PointsDesk>({ route: { productId, number }, isVG: 1, virtualPre: [], useIntegral: 0, remark: '' })
  /** The last calculation, and the points that it is for: they count once the mall has agreed. */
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
      // The points and the sum that stand on the page go on counting.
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
  /** Works the order out, perhaps with other points. */
  const confirmOrder = (useIntegral = order.allData && order.useIntegral) => workOut(useIntegral)
  /** At a new price who has paid all that he could in points still does: the rest would be asked for in money. */
  const takeNewPrice = () => {
    const { useIntegral, allData } = order
    return workOut(useIntegral && useIntegral === mostPoints(allData!) ? undefined : useIntegral)
  }
  /** An order waits for it: none goes out with other points than those chosen last. */
  const isWorkedOut = async () => await calculation || workOut(wanted)

  const { data: book, load: readAddress } = useAnswer(() => addressList(), {
    onData: ({ list }) => void (order.orderAddress = getPreferredAddress(list, order.orderAddress?.addressId)),
  })
  // It may have been edited or deleted meanwhile.
  useChange(['addressChanged'], readAddress, { onReturn: true })

  /** The address book calls it when the buyer has picked one. */
  const changeAddress = (address: MemberAddress) => {
    order.orderAddress = address
    void confirmOrder()
  }
  const operateAddress = () => openPage('/pages/address/list', { source: 1, sourceId: order.orderAddress?.addressId ?? '' })

  void confirmOrder()
  void readAddress()
  return { order, hasFailed, book, confirmOrder, takeNewPrice, isWorkedOut, readAddress, changeAddress, operateAddress }
}

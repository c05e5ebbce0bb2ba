import { reactive, ref } from 'vue'
import { addressList } from '@/api/address'
import type { ReserveField } from '@/api/business'
import type { Id } from '@/api/goods'
import { confirmPointsOrder, type PointsOrderConfirm } from '@/api/integral'
import type { MemberAddress } from '@/api/member'
import { onShow, openPage } from '@/shell'
import { getPreferredAddress } from '@/subcontracting/order/confirmOrder/addresses'
import { getCurLanguage as L } from '@/utils/base'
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

/** A product of the points mall on its way to an order: where it goes, and how much of it is paid in points. */
export const usePointsOrder = ({ productId = '', number = '1' }: Record<string, string | undefined>) => {
  const order = reactive<PointsDesk>({ route: { productId, number }, isVG: 1, virtualPre: [], useIntegral: 0, remark: '' })
  const hasFailed = ref(false)
  /** The last calculation, and the points that it was for: whether the mall has agreed to them. */
  let calculation = Promise.resolve(true)
  let wanted: number | undefined

  const takeFirst = ({ integralList = [], integralAmount, isVirtualGoods, reserveNameList }: PointsOrderConfirm) => {
    order.useIntegral = integralList?.at(-1) || integralAmount
    order.isVG = Number(isVirtualGoods)
    order.virtualPre = (reserveNameList ?? []).map((field) => ({ ...field, reserveValue: '' }))
  }

  /** Works the order out, perhaps with other points: they count once the mall has agreed. */
  const confirmOrder = (useIntegral = order.allData && order.useIntegral) => {
    const calculate = async (): Promise<boolean> => {
      const answer = await confirmPointsOrder({ productId: Number(productId), number: Number(number), useIntegral }).catch(() => undefined)
      // The buyer has chosen anew.
      if (mine !== calculation) return calculation
      hasFailed.value = !order.allData && answer?.state !== 200
      if (answer?.state !== 200) {
        msg(answer?.msg ?? L('网络异常，请稍后重试'))
        return false
      }
      if (order.allData) order.useIntegral = useIntegral!
      else takeFirst(answer.data)
      order.allData = answer.data
      return true
    }
    wanted = useIntegral
    const mine = calculation = calculate()
    return mine
  }
  /** An order waits for it: none goes out with other points than those chosen last. */
  const isWorkedOut = async () => await calculation || confirmOrder(wanted)

  const readAddress = async () => {
    const answer = await addressList().catch(() => undefined)
    if (answer?.state === 200) order.orderAddress = getPreferredAddress(answer.data.list, order.orderAddress?.addressId)
    else msg(answer?.msg)
  }
  const load = async () => {
    await readAddress()
    await confirmOrder()
  }

  /** The address book calls it when the buyer has picked one. */
  const changeAddress = (address: MemberAddress) => {
    order.orderAddress = address
    void confirmOrder()
  }

  let mayHaveChanged = false
  const operateAddress = () => {
    mayHaveChanged = true
    openPage('/pages/address/list', { source: 1, sourceId: order.orderAddress?.addressId ?? '' })
  }
  // The address may have been edited or deleted in the book.
  onShow(() => {
    if (mayHaveChanged) void readAddress()
    mayHaveChanged = false
  })

  void load()
  return { order, hasFailed, load, confirmOrder, isWorkedOut, changeAddress, operateAddress }
}

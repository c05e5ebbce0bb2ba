import { reactive, ref } from 'vue'
import { addressList } from '@/api/address'
import type { ReserveField } from '@/api/business'
import type { Id } from '@/api/goods'
import { confirmPointsOrder, type PointsOrderConfirm } from '@/api/integral'
import type { MemberAddress } from '@/api/member'
import { onShow, openPage } from '@/shell'
import { getPreferredAddress } from '@/subcontracting/order/confirmOrder/addresses'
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
  let question = 0

  const takeFirst = ({ integralList = [], integralAmount, isVirtualGoods, reserveNameList }: PointsOrderConfirm) => {
    order.useIntegral = integralList?.at(-1) || integralAmount
    order.isVG = Number(isVirtualGoods)
    order.virtualPre = (reserveNameList ?? []).map((field) => ({ ...field, reserveValue: '' }))
  }

  /** Works the order out, perhaps with other points: they count once the mall has agreed. */
  const confirmOrder = async (useIntegral = order.allData && order.useIntegral) => {
    const mine = ++question
    const answer = await confirmPointsOrder({ productId: Number(productId), number: Number(number), useIntegral }).catch(() => undefined)
    if (mine !== question) return
    hasFailed.value = !order.allData && answer?.state !== 200
    if (answer?.state !== 200) return msg(answer?.msg)
    if (order.allData) order.useIntegral = useIntegral!
    else takeFirst(answer.data)
    order.allData = answer.data
  }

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
  return { order, hasFailed, load, confirmOrder, changeAddress, operateAddress }
}

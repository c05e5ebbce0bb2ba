import { afterSaleDetail, AfterSaleState, type AfterSale } from '@/api/afterSale'
import { orderDetail } from '@/api/business'

/**
 * Other returns of the same order that wait for a tracking number. Each order line has its own return, also if the buyer has requested them
 * together. Goods that a courier is to collect (`expressCode`) count only if this return is such a one, too.
 */
export const otherReturns = async ({ orderSn = '', afsSn, expressCode }: Partial<AfterSale>) => {
  const answer = await orderDetail({ orderSn })
  const lines = answer.data?.childOrdersVOS?.flatMap(({ orderProductListVOList }) => orderProductListVOList) ?? []
  const others = await Promise.all(lines.flatMap((line) => line.afsSn && line.afsSn !== afsSn ? [afterSaleDetail(line.afsSn)] : []))
  const isWaiting = (other?: AfterSale) => other?.state === AfterSaleState.ToSendBack && other.used !== 1 && (!other.expressCode || Boolean(expressCode))
  return { ...answer, data: others.map(({ data }) => data).filter(isWaiting) }
}

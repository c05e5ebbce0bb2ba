import { ref, shallowRef } from 'vue'
import { expressCompanies, sellerOrderDetail, unsentOrderProducts, type SellerOrderDetail } from '@/api/sellerOrder'
import type { ExpressCompany } from '@/api/system'
import type { Answer } from '@/utils/request'
import type { ShippedRow } from './shipment'

/** What is still to be sent of an order, where to, and who could carry it: three answers, each as it comes. */
export const useUnsent = (orderSn: string) => {
  const goodsList = ref<ShippedRow[]>([])
  const companies = shallowRef<ExpressCompany[]>([])
  /** Null when the mall doesn't tell. */
  const order = shallowRef<SellerOrderDetail | null>()
  const hasFailed = ref(false)

  /** A refusal tells no more about the order than a lost answer. */
  const read = async <T>(call: Promise<Answer<T>>, take: (data?: T) => void) => {
    const answer = await call.catch(() => undefined)
    if (answer?.state === 200) take(answer.data)
    else hasFailed.value = true
  }
  const takeCompanies = ({ state, data }: Awaited<ReturnType<typeof expressCompanies>>) => void (companies.value = state === 200 ? data?.list ?? [] : [])
  /** Without them nothing goes by a carrier; the rest of the page stays as it is. */
  const readCompanies = () => expressCompanies().then(takeCompanies, () => {})
  const load = () => {
    hasFailed.value = false
    void read(unsentOrderProducts(orderSn), (data) => void (goodsList.value = (data ?? []).map((row) => ({ ...row, isChecked: false }))))
    void read(sellerOrderDetail(orderSn), (data) => void (order.value = data ?? null))
    void expressCompanies().then(takeCompanies, () => void (hasFailed.value = true))
  }
  return { goodsList, companies, order, hasFailed, load, readCompanies }
}

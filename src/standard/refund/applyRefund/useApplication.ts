import { computed, reactive, ref } from 'vue'
import { countReturnMoney, refundableProduct, refundableProducts, type RefundableProduct } from '@/api/afterSale'
import type { MemberAddress } from '@/api/member'
import { storage } from '@/shell'
import { dataOf } from '@/utils/common'
import { offeredServices } from '../services'
import type { Application, Batch } from './application'

/** An application for a line of an order, perhaps with others of the same order. */
export const useApplication = (query: { orderProductId?: string, serviceType?: string, onlyRefund?: string }) => {
  const application: Application = reactive({ serviceType: '', returnAmount: '', expressType: '', afsDescription: '', vouchers: [] })
  const onlyRefund = ref(query.onlyRefund === '1')
  const services = computed(() => offeredServices(onlyRefund.value))
  /** Lines of the order that can be applied for together with this one, itself included. */
  const batchable = ref(1)

  const settleService = () => {
    application.serviceType = onlyRefund.value || query.serviceType === '0' ? '0' : '1'
  }
  /** Not every store has couriers who fetch returns. */
  const settleWayBack = (usedByf?: number) => {
    if (application.serviceType !== '1') return
    if (!application.expressType || usedByf === 1) application.expressType = usedByf === 1 ? '1' : '0'
  }

  const loadProduct = async () => {
    const [product] = await dataOf(refundableProduct(query.orderProductId)) ?? []
    if (!product) return undefined
    if (product.afsButton === 100) {
      onlyRefund.value = true
      settleService()
    }
    settleWayBack(product.usedByf)
    application.address = product.memberAddress
    return application.product = product
  }

  const loadMoney = async ({ orderSn, orderProductId, productNum }: RefundableProduct) => {
    const money = await dataOf(countReturnMoney(orderSn, [{ orderProductId, num: productNum }]))
    if (money) Object.assign(application, { refundDetail: money, returnAmount: String(money.maxReturnMoney) })
  }

  const countBatchable = async ({ orderSn, orderProductId, afsButton }: RefundableProduct) => {
    const rows = await dataOf(refundableProducts({ orderSn, orderProductId }))
    if (rows) batchable.value = rows.filter((row) => row.afsButton === afsButton).length
  }

  const hasFailed = ref(false)
  /** Reads what isn't known yet; true once the application can be sent. */
  const load = async () => {
    hasFailed.value = false
    const product = application.product ?? await loadProduct()
    if (product && !application.refundDetail) await Promise.all([loadMoney(product), countBatchable(product)])
    hasFailed.value = !application.refundDetail
    return !hasFailed.value
  }

  const takeBatch = (batch: Batch) => {
    Object.assign(application, { batch, returnAmount: String(batch.refundInfos.maxReturnMoney) })
  }
  const changeAddress = (address: MemberAddress) => {
    application.address = address
    storage.set('addressId', address.addressId)
  }

  settleService()
  settleWayBack()
  void load()
  return { application, services, batchable, hasFailed, load, takeBatch, changeAddress }
}

import { computed, reactive, ref, watch } from 'vue'
import { countReturnMoney, ExpressType, refundableProduct, refundableProducts } from '@/api/afterSale'
import { addressList } from '@/api/address'
import { AfsButton } from '@/api/business'
import type { MemberAddress } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { offeredServices, ServiceType } from '../services'
import { isBatchable, moneyOf, type Application, type Batch } from '../application'

/** Loads an order line into the refund form. Other lines of the same order can be added. */
export const useApplication = (query: { orderProductId?: string, serviceType?: string, onlyRefund?: string }) => {
  const application: Application = reactive({ serviceType: '', returnAmount: '', afsDescription: '', vouchers: [] })
  const onlyRefund = ref(query.onlyRefund === '1')
  const services = computed(() => offeredServices(onlyRefund.value))

  const settleService = () => {
    application.serviceType = onlyRefund.value || query.serviceType === ServiceType.RefundOnly ? ServiceType.RefundOnly : ServiceType.Return
  }
  /** Sets who sends returned goods. If no courier is available (`usedByf` 1), the buyer has to. */
  const settleWayBack = (usedByf?: number) => {
    if (application.serviceType !== ServiceType.Return) return
    if (usedByf === 1) application.expressType = ExpressType.Buyer
    else application.expressType ??= ExpressType.Courier
  }

  const settleAmount = () => void (application.returnAmount = String(moneyOf(application)?.maxReturnMoney ?? ''))
  const money = useAnswer(countReturnMoney, {
    onData: (refundDetail) => {
      const most = application.refundDetail?.maxReturnMoney
      application.refundDetail = refundDetail
      // Keeps an amount that the buyer has lowered.
      if (application.returnAmount === String(most ?? '') || Number(application.returnAmount) > refundDetail.maxReturnMoney) settleAmount()
    },
  })
  const batchMoney = useAnswer(countReturnMoney, { onData: (refundInfos) => void Object.assign(application.batch!, { refundInfos }) })
  const others = useAnswer(refundableProducts)
  /** Number of order lines that can be refunded together, including this one. */
  const batchable = computed(() => others.data.value?.filter((line) => isBatchable(line, application.product?.afsButton)).length ?? 1)

  const line = useAnswer(refundableProduct, {
    onData: ([product]) => {
      if (!product) return
      const { orderSn, orderProductId, productNum, afsButton, usedByf, memberAddress } = product
      if (afsButton === AfsButton.Refund) {
        onlyRefund.value = true
        settleService()
      }
      settleWayBack(usedByf)
      // Opens the form once the amount has been requested. If that failed, the form offers to load the amount again.
      void money.load(orderSn, [{ orderProductId, num: productNum }]).then(() => Object.assign(application, { product, address: application.address ?? memberAddress }))
      void others.load({ orderSn, orderProductId })
    },
  })

  /** Called by the page on which the buyer selects further order lines. One line alone isn't a batch. */
  const takeBatch = (batch: Batch) => {
    batchMoney.forget()
    application.batch = batch.batchSelList.length > 1 ? batch : undefined
    settleAmount()
  }

  const changeAddress = (address: MemberAddress) => void (application.address = address)
  const book = useAnswer(addressList, {
    onData: ({ list }) => void (application.address = list.find(({ addressId }) => String(addressId) === String(application.address?.addressId))),
  })
  useChange(['addressChanged'], () => application.address && book.load(undefined, 50))

  settleService()
  // The buyer can switch to a return in the form. Without a way of sending the goods, the store would wait for them in vain.
  watch(() => application.serviceType, () => settleWayBack(application.product?.usedByf), { immediate: true })
  void line.load(query.orderProductId)
  // After a refusal, the amount may be another one: once the store has shipped the goods, their freight isn't refunded.
  useChange(['afterSaleChanged'], () => {
    const { product, batch } = application
    void line.load(query.orderProductId)
    if (batch) void batchMoney.load(product!.orderSn, batch.batchSelList.map(({ orderProductId, currNum }) => ({ orderProductId, num: currNum })))
  })
  return { application, services, batchable, hasFailed: line.hasFailed, takeBatch, changeAddress }
}

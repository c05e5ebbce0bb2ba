import { computed, reactive, ref } from 'vue'
import { countReturnMoney, ExpressType, refundableProduct, refundableProducts, type RefundableProduct } from '@/api/afterSale'
import { addressList } from '@/api/address'
import { AfsButton } from '@/api/business'
import type { MemberAddress } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { storage } from '@/shell'
import { offeredServices, ServiceType } from '../services'
import { moneyOf, type Application, type Batch } from '../application'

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
      const isNew = refundDetail.maxReturnMoney !== application.refundDetail?.maxReturnMoney
      application.refundDetail = refundDetail
      if (isNew) settleAmount()
    },
  })
  const readMoney = ({ orderSn, orderProductId, productNum }: RefundableProduct) => money.load(orderSn, [{ orderProductId, num: productNum }])
  // After a refusal, the amount may be another one: once the store has shipped the goods, their freight isn't refunded.
  useChange(['afterSaleChanged'], () => application.product && readMoney(application.product))
  const others = useAnswer(refundableProducts)
  /** Number of order lines that can be refunded together, including this one. */
  const batchable = computed(() => others.data.value?.filter(({ afsButton }) => afsButton === application.product?.afsButton).length ?? 1)

  const line = useAnswer(refundableProduct, {
    onData: ([product]) => {
      if (!product) return
      const { orderSn, orderProductId, afsButton, usedByf, memberAddress: address } = product
      if (afsButton === AfsButton.Refund) {
        onlyRefund.value = true
        settleService()
      }
      settleWayBack(usedByf)
      // Opens the form once the amount has been requested. If that failed, the form offers to load the amount again.
      void readMoney(product).then(() => Object.assign(application, { product, address }))
      void others.load({ orderSn, orderProductId })
    },
  })

  /** Called by the page on which the buyer selects further order lines. One line alone isn't a batch. */
  const takeBatch = (batch: Batch) => {
    application.batch = batch.batchSelList.length > 1 ? batch : undefined
    settleAmount()
  }

  const changeAddress = (address: MemberAddress) => {
    application.address = address
    storage.set('addressId', address.addressId)
  }
  const book = useAnswer(addressList, {
    onData: ({ list }) => void (application.address = list.find(({ addressId }) => String(addressId) === String(application.address?.addressId))),
  })
  useChange(['addressChanged'], () => application.address && book.load(undefined, 50))

  settleService()
  settleWayBack()
  void line.load(query.orderProductId)
  return { application, services, batchable, hasFailed: line.hasFailed, takeBatch, changeAddress }
}

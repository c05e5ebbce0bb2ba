import { computed, reactive, ref } from 'vue'
import { countReturnMoney, ExpressType, refundableProduct, refundableProducts } from '@/api/afterSale'
import { addressList } from '@/api/address'
import { AfsButton } from '@/api/business'
import type { MemberAddress } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { storage } from '@/shell'
import { offeredServices, ServiceType } from '../services'
import { moneyOf, type Application, type Batch } from '../application'

/** Application for the refund of an order's line, perhaps together with other lines of the order. */
export const useApplication = (query: { orderProductId?: string, serviceType?: string, onlyRefund?: string }) => {
  const application: Application = reactive({ serviceType: '', returnAmount: '', afsDescription: '', vouchers: [] })
  const onlyRefund = ref(query.onlyRefund === '1')
  const services = computed(() => offeredServices(onlyRefund.value))

  const settleService = () => {
    application.serviceType = onlyRefund.value || query.serviceType === ServiceType.RefundOnly ? ServiceType.RefundOnly : ServiceType.Return
  }
  /** Where no courier fetches returns (`usedByf` 1), the buyer has to send the goods. */
  const settleWayBack = (usedByf?: number) => {
    if (application.serviceType !== ServiceType.Return) return
    if (usedByf === 1) application.expressType = ExpressType.Buyer
    else application.expressType ??= ExpressType.Courier
  }

  const settleAmount = () => void (application.returnAmount = String(moneyOf(application)?.maxReturnMoney ?? ''))
  const money = useAnswer(countReturnMoney, {
    onData: (refundDetail) => {
      application.refundDetail = refundDetail
      settleAmount()
    },
  })
  const others = useAnswer(refundableProducts)
  /** Number of lines that can be refunded together, this one included. */
  const batchable = computed(() => others.data.value?.filter(({ afsButton }) => afsButton === application.product?.afsButton).length ?? 1)

  const line = useAnswer(refundableProduct, {
    onData: ([product]) => {
      if (!product) return
      const { orderSn, orderProductId, productNum, afsButton, usedByf, memberAddress: address } = product
      if (afsButton === AfsButton.Refund) {
        onlyRefund.value = true
        settleService()
      }
      settleWayBack(usedByf)
      // The form opens after the response with the amount, even a failed one: the page then offers to load the amount again.
      void money.load(orderSn, [{ orderProductId, num: productNum }]).then(() => Object.assign(application, { product, address }))
      void others.load({ orderSn, orderProductId })
    },
  })

  /** Takes over the selected lines. When this line alone is selected, it is an ordinary application. */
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

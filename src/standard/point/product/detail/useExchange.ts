import type { Ref } from 'vue'
import { AnswerState, OrderProblem } from '@/api/business'
import { checkPointsOrder, type PointsProduct } from '@/api/integral'
import { useBusy } from '@/composables/useBusy'
import { useOrderException } from '@/composables/useOrderCheck'
import { openPage, useMove } from '@/shell'
import { msg } from '@/utils/common'

/** `goConfirm` lets the server check price and stock of the chosen product, then opens the order confirmation. */
export const useExchange = (popup: Parameters<typeof useOrderException>[0], product: Readonly<Ref<PointsProduct | undefined>>, number: Readonly<Ref<number>>) => {
  const { run } = useBusy('')
  const { found, showException } = useOrderException(popup, [OrderProblem.PriceChanged])

  const move = useMove()
  const goNext = () => move(() => openPage('/standard/point/product/confirm_order', { number: number.value, productId: product.value!.integralProductId }))

  const goConfirm = () => run(async () => {
    const { integralProductId: productId, cashPrice, integralPrice } = product.value!
    const answer = await checkPointsOrder({ productId, number: number.value, cashPrice, integralPrice })
    if (answer.state === 200) goNext()
    else if (answer.state === AnswerState.OrderException) showException(answer.data, answer.msg)
    else msg(answer.msg)
  })
  return { found, goConfirm, goNext }
}

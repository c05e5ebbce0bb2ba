import { refundableProduct, submitAfterSale } from '@/api/afterSale'
import { AfsButton, isAmong } from '@/api/business'
import { countedDeed, useOnce } from '@/composables/useOnce'
import { modal, useLeave } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { kvrStatEvent } from '@/utils/stat'
import { applyBody, complaintOf, type Application } from '../application'

/** `submit` asks the buyer to confirm and submits the refund application. After a lost response, it isn't submitted twice. */
export const useSubmit = (application: Application) => {
  const leave = useLeave()
  const { run, isBusy: isSending } = useOnce('')

  const submit = async () => {
    const complaint = complaintOf(application)
    if (complaint) return msg(L(complaint), 'none', 500)
    if (!await modal({ title: L('提示'), content: L('确定退款?') })) return
    const content = applyBody(application)
    const done = await run({
      content,
      change: 'afterSaleChanged',
      ...countedDeed({
        send: () => submitAfterSale(content),
        look: () => refundableProduct(application.product!.orderProductId),
        count: ([line]) => Number(isAmong(line?.afsButton, ...AfsButton.UnderWay)),
        text: L('提交成功'),
      }),
    })
    if (!done) return
    for (const afsSn of done.data ?? []) void kvrStatEvent({ behaviorType: 'returnApply', afsSn })
    msg(done.msg)
    // Goes back two pages: the previous page, where the buyer chose the kind of refund, is no longer needed.
    await leave(0, 2)
  }
  return { submit, isSending }
}

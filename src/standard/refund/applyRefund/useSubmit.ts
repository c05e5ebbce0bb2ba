import { refundableProduct, submitAfterSale } from '@/api/afterSale'
import { useBusy } from '@/composables/useBusy'
import { modal, useLeave } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { kvrStatEvent } from '@/utils/stat'
import { applyBody, complaintOf, type Application } from './application'

const underWay = [301, 401, 402, 403, 404]

/** Applies once: an application whose answer was lost is looked for before another one is sent. */
export const useSubmit = (application: Application, load: () => Promise<boolean>) => {
  const leave = useLeave()
  const asking = useBusy()
  const sending = useBusy('')
  let isLost = false

  const tellLost = () => msg(L('网络异常，请稍后重试'))

  const finish = (text: string, numbers: string[]) => {
    for (const afsSn of numbers) void kvrStatEvent({ behaviorType: 'returnApply', afsSn })
    msg(text)
    // Past the choice of the service.
    return leave(0, 2)
  }

  /** True when the mall has no application. When it has one all is done, and while nobody can say nothing more is sent. */
  const isMissing = async () => {
    const answer = await refundableProduct(application.product!.orderProductId).catch(() => undefined)
    const line = answer?.state === 200 ? answer.data?.[0] : undefined
    if (line && !underWay.includes(line.afsButton ?? 0)) return true
    if (line) await finish(L('提交成功'), line.afsSn ? [line.afsSn] : [])
    else tellLost()
    return false
  }

  const send = async () => {
    if (isLost && !await isMissing()) return
    const answer = await submitAfterSale(applyBody(application)).catch(() => undefined)
    isLost = !answer || Boolean(answer.isLost)
    if (isLost) return await isMissing() ? tellLost() : undefined
    if (answer!.state === 200) await finish(answer!.msg, answer!.data ?? [])
    else msg(answer!.msg)
  }

  const submit = () => asking.run(async () => {
    const complaint = complaintOf(application)
    if (complaint) return msg(L(complaint), 'none', 500)
    if (!await load()) return
    if (await modal({ title: L('提示'), content: L('确定退款?') })) await sending.run(send)
  })
  return { submit }
}

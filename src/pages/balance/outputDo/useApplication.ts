import type { Ref } from 'vue'
import { applyWithdraw, verifyPwd, withdrawals } from '@/api/wallet'
import { onBack, replacePage, useMove } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

type Application = Parameters<typeof applyWithdraw>[0]

/** The number of the member's newest withdrawal, 0 before the first; undefined while the mall can't be asked. */
const newestWithdrawal = async () => {
  const answers = await Promise.all(([1, 2, 3] as const).map((state) => withdrawals({ state, current: 1, pageSize: 10 }).catch(() => undefined)))
  const lists = answers.flatMap((answer) => answer?.state === 200 ? [answer.data?.list ?? []] : [])
  return lists.length === answers.length ? Math.max(0, ...lists.flat().map(({ cashId }) => Number(cashId))) : undefined
}

/** Sends one application: what became of a lost one is looked up in the records before another is sent. */
export const useApplication = (popup: Readonly<Ref<{ isOpen: boolean, close: () => void } | null>>) => {
  const move = useMove()
  let isSending = false
  let isDone = false
  /** The newest withdrawal at the time when an application was lost. */
  let beforeLost: number | undefined

  const finish = (text: string) => {
    isDone = true
    msg(text)
    popup.value?.close()
    move(() => replacePage('/pages/balance/outputList'), 1000)
  }
  const tellLost = () => msg(L('网络异常，请稍后重试'))

  const send = async (application: Application) => {
    const newest = await newestWithdrawal()
    if (newest === undefined) return tellLost()
    if (beforeLost !== undefined && newest > beforeLost) return finish(L('提交成功'))

    const answer = await applyWithdraw(application).catch(() => undefined)
    if (!answer || answer.isLost) {
      beforeLost = newest
      return (await newestWithdrawal() ?? 0) > newest ? finish(L('提交成功')) : tellLost()
    }
    if (answer.state === 200) finish(answer.msg)
    else msg(answer.msg)
  }

  const apply = async (application: Application) => {
    if (isDone) return
    const answer = await verifyPwd(application.payPwd).catch(() => undefined)
    if (answer?.state !== 200) return answer ? msg(answer.msg) : tellLost()
    if (!popup.value?.isOpen) return
    isSending = true
    await send(application)
    isSending = false
  }

  // Whoever left now wouldn't learn what became of the money.
  onBack(() => isSending)
  return { apply }
}

import type { Ref } from 'vue'
import type { Id } from '@/api/goods'
import { applyWithdraw, verifyPwd, withdrawal, withdrawals, type WithdrawAccount } from '@/api/wallet'
import { useOnce } from '@/composables/useOnce'
import { replacePage, serverTime, useMove } from '@/shell'
import { L } from '@/utils/base'
import { begunPayment } from '@/utils/begunPayment'
import { isMadeSince, msg, pause } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'

/** An application on its way, and the withdrawals that were there before it: the mall may date them by the minute alone. */
interface Sent { accountCode: WithdrawAccount['accountCode'], cashAmount: string, sentAt: number, before?: Id[] }

/** The newest withdrawals; undefined while the mall can't be asked. */
const readNewest = async () => {
  const lists = await Promise.all(([1, 2, 3] as const).map((state) => withdrawals({ state, current: 1, pageSize: 10 })))
  return lists.some(({ state }) => state !== 200) ? undefined : lists.flatMap(({ data }) => data?.list ?? [])
}

/** Whether the application has reached the mall; undefined while it can't be asked. */
const isApplied = async ({ accountCode, cashAmount, sentAt, before = [] }: Sent) => {
  const rows = await readNewest()
  if (!rows) return undefined
  const row = rows.find(({ cashId, ...other }) => !before.includes(cashId) && Number(other.cashAmount) === Number(cashAmount) && isMadeSince(other.applyTime, sentAt))
  if (!row) return false
  const { state, data } = await withdrawal(row.cashId)
  // Nobody has two accounts of a kind.
  return state === 200 ? (data.receiveType === 'ALIPAY') === (accountCode === 'ALIPAY') : undefined
}

/** Applies for a withdrawal, once, with the pay password of the popup. */
export const useApplication = (popup: Readonly<Ref<{ isOpen: boolean, close: () => void } | null>>) => {
  const move = useMove()
  const { run } = useOnce()
  let sent: Sent | undefined
  const begun = begunPayment('withdrawal', () => sent)

  const succeed = (text: string) => {
    begun.forget()
    msg(text)
    popup.value?.close()
    move(() => replacePage('/pages/balance/outputList'), 1000)
  }
  /** What is found may be the application before the one that was just typed, of another amount. */
  const foundText = ({ cashAmount }: Sent) => `￥${cashAmount} ${L('提交成功')}`

  /** The phone may have ended the app before the answer came. */
  const lookUp = async () => {
    const earlier = begun.get()
    if (earlier && await isApplied(earlier).catch(ifLost)) succeed(foundText(earlier))
  }
  void lookUp()

  return async ({ account, cashAmount, payPwd }: { account: WithdrawAccount, cashAmount: string, payPwd: string }) => {
    const { accountId, accountName, accountNumber, accountCode } = account
    // An application waits 3 s for them at most.
    const reading = Promise.race([readNewest().catch(ifLost), pause(3000)])
    const check = await verifyPwd(payPwd)
    if (check.state !== 200) return msg(check.msg)

    const before = (await reading || undefined)?.map(({ cashId }) => cashId)
    const application: Sent = { accountCode, cashAmount, sentAt: 0, before }
    const send = () => {
      // Whoever has closed it wants nothing more.
      if (!popup.value?.isOpen) return false
      application.sentAt = serverTime()
      sent = application
      begun.keep()
      return applyWithdraw({ accountId, accountName, accountNumber, cashAmount, payPwd })
    }
    const find = async () => await isApplied(application) && { msg: foundText(application) }
    const refused = ({ msg: text }: { msg: string }) => {
      begun.forget()
      msg(text)
    }
    const done = await run({ send, find, refused })
    if (done) succeed(done.msg)
  }
}

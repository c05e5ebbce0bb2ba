import type { Ref } from 'vue'
import type { Id } from '@/api/goods'
import { applyWithdraw, verifyPwd, withdrawal, withdrawals, WithdrawState, type WithdrawAccount } from '@/api/wallet'
import { useOnce } from '@/composables/useOnce'
import { replacePage, serverTime, useMove } from '@/shell'
import { L } from '@/utils/base'
import { begunPayment } from '@/utils/begunPayment'
import { isMadeSince, msg, pause } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'

/** A withdrawal request that is being sent. `before` contains the ids of earlier withdrawals. The time isn't enough to tell them from this one, because the server may send it without seconds. */
interface Sent { accountCode: WithdrawAccount['accountCode'], cashAmount: string, sentAt: number, before?: Id[] }

/** The newest withdrawals; undefined when they can't be read. */
const readNewest = async () => {
  const lists = await Promise.all([WithdrawState.InProgress, WithdrawState.Paid, WithdrawState.Refused].map((state) => withdrawals({ state, current: 1, pageSize: 10 })))
  return lists.some(({ state }) => state !== 200) ? undefined : lists.flatMap(({ data }) => data?.list ?? [])
}

/** Whether the server has received the withdrawal request; undefined if unknown. */
const isApplied = async ({ accountCode, cashAmount, sentAt, before = [] }: Sent) => {
  const rows = await readNewest()
  if (!rows) return undefined
  const row = rows.find(({ cashId, ...other }) => !before.includes(cashId) && Number(other.cashAmount) === Number(cashAmount) && isMadeSince(other.applyTime, sentAt))
  if (!row) return false
  const { state, data } = await withdrawal(row.cashId)
  // The type is enough to compare: a member has at most one account of each type.
  return state === 200 ? (data.receiveType === 'ALIPAY') === (accountCode === 'ALIPAY') : undefined
}

/** Requests a withdrawal with the pay password from the popup. Repeated taps and lost responses don't cause a second withdrawal. */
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
  /** The message contains the amount, because the withdrawal found on the server may be an earlier one with another amount. */
  const foundText = ({ cashAmount }: Sent) => `￥${cashAmount} ${L('提交成功')}`

  /** Looks for an earlier withdrawal request whose response was lost because the phone had closed the app. */
  const lookUp = async () => {
    const earlier = begun.get()
    if (earlier && await isApplied(earlier).catch(ifLost)) succeed(foundText(earlier))
  }
  void lookUp()

  return async ({ account, cashAmount, payPwd }: { account: WithdrawAccount, cashAmount: string, payPwd: string }) => {
    const { accountId, accountName, accountNumber, accountCode } = account
    // Waits 3 s at most for the list of earlier withdrawals.
    const reading = Promise.race([readNewest().catch(ifLost), pause(3000)])
    const check = await verifyPwd(payPwd)
    if (check.state !== 200) return msg(check.msg)

    const before = (await reading || undefined)?.map(({ cashId }) => cashId)
    const application: Sent = { accountCode, cashAmount, sentAt: 0, before }
    const send = () => {
      // The user has cancelled the withdrawal by closing the popup.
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

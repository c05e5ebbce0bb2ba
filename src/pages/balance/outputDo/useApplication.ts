import type { Ref } from 'vue'
import type { Id } from '@/api/goods'
import { applyWithdraw, verifyPwd, withdrawal, withdrawals, type WithdrawAccount } from '@/api/wallet'
import { useOnce } from '@/composables/useOnce'
import { replacePage, serverTime, useMove } from '@/shell'
import { L } from '@/utils/base'
import { isMadeSince, msg, pause } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'

interface Application { account: WithdrawAccount, cashAmount: string, payPwd: string }

/** The newest withdrawals; undefined while the mall can't be asked. */
const readNewest = async () => {
  const lists = await Promise.all(([1, 2, 3] as const).map((state) => withdrawals({ state, current: 1, pageSize: 10 })))
  return lists.some(({ state }) => state !== 200) ? undefined : lists.flatMap(({ data }) => data?.list ?? [])
}

/** Whether the mall has a withdrawal of this amount to this account that wasn't there before, applied for since then; undefined while it can't be asked. */
const isApplied = async ({ account, cashAmount }: Application, since: number, before: { cashId: Id }[] = []) => {
  const rows = await readNewest()
  if (!rows) return undefined
  const known = new Set(before.map(({ cashId }) => cashId))
  const row = rows.find((other) => !known.has(other.cashId) && Number(other.cashAmount) === Number(cashAmount) && isMadeSince(other.applyTime, since))
  if (!row) return false
  const { state, data } = await withdrawal(row.cashId)
  // Nobody has two accounts of a kind.
  return state === 200 ? (data.receiveType === 'ALIPAY') === (account.accountCode === 'ALIPAY') : undefined
}

/** Applies for a withdrawal, once, with the pay password of the popup. */
export const useApplication = (popup: Readonly<Ref<{ isOpen: boolean, close: () => void } | null>>) => {
  const move = useMove()
  const { run } = useOnce()

  return async (application: Application) => {
    const { account: { accountId, accountName, accountNumber }, cashAmount, payPwd } = application
    // The mall may date them by the minute alone: what is there already isn't this one. An application waits 3 s for them at most.
    const reading = Promise.race([readNewest().catch(ifLost), pause(3000)])
    const check = await verifyPwd(payPwd)
    if (check.state !== 200) return msg(check.msg)

    const before = await reading || undefined
    let since = 0
    const send = () => {
      since = serverTime()
      // Whoever has closed it wants nothing more.
      return Boolean(popup.value?.isOpen) && applyWithdraw({ accountId, accountName, accountNumber, cashAmount, payPwd })
    }
    // What is found may be the application before this one, of another amount.
    const find = async () => {
      const isFound = await isApplied(application, since, before)
      return isFound && { msg: `￥${cashAmount} ${L('提交成功')}` }
    }
    const done = await run({ send, find })
    if (!done) return
    msg(done.msg)
    popup.value?.close()
    move(() => replacePage('/pages/balance/outputList'), 1000)
  }
}

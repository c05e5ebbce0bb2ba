import type { Id } from '@/api/goods'
import { recharge, rechargeContinue, RechargePayState, rechargeRecord, recharges } from '@/api/wallet'
import type { PayBody } from '@/composables/usePayment'
import { TransportError } from '@/shell'
import { begunPayment } from '@/utils/begunPayment'
import type { Answer } from '@/utils/request'

interface Order { amount?: number, rechargeSn?: string, rechargeId?: Id }

/** Returns the data of a successful response. An error response throws, like a lost connection. */
const goodDataOf = async <T>(call: Promise<Answer<T>>): Promise<T> => {
  const { state, msg, data } = await call
  if (state !== 200) throw new TransportError(msg)
  return data
}
const newest = async (payState?: RechargePayState) => (await goodDataOf(recharges({ current: 1, pageSize: 10, payState }))).list

/**
 * Creates and pays a recharge order. If the first try fails, the next one pays the same order, so that the user can't pay twice.
 * If the response with the order's number was lost, the order is looked up in the member's list.
 */
export const useRechargeOrder = (unpaid: { rechargeSn?: string, rechargeId?: string }) => {
  const begun = begunPayment<Order>(unpaid.rechargeSn ?? 'recharge', () => order.rechargeSn ? order : undefined)
  let order: Order = begun.get() ?? { ...unpaid }
  let lastTry: 'lost' | 'refused' | 'begun' | undefined

  const findLost = async () => {
    const row = (await newest(RechargePayState.Unpaid)).find(({ payAmount }) => Number(payAmount) === order.amount)
    if (!row) return
    const { rechargeSn } = await goodDataOf(rechargeRecord(row.rechargeId))
    Object.assign(order, { rechargeSn, rechargeId: row.rechargeId })
  }

  /** Pays a new recharge of this `amount`. Without `amount`, pays the existing order for which the page was opened. */
  const send = async (method: PayBody, amount?: number) => {
    if (amount && (amount !== order.amount || lastTry === 'refused')) order = { amount }
    else if (lastTry === 'lost' && !order.rechargeSn) await findLost()

    lastTry = 'lost'
    const { rechargeSn } = order
    const answer = await (rechargeSn ? rechargeContinue({ ...method, rechargeSn }) : recharge({ ...method, amount: amount! }))
    if (answer.state === 200) order.rechargeSn = answer.data.rechargeSn
    lastTry = answer.state === 200 ? 'begun' : 'refused'
    return answer
  }

  const findId = async () => {
    for (const { rechargeId } of await newest()) {
      if ((await goodDataOf(rechargeRecord(rechargeId))).rechargeSn === order.rechargeSn) return rechargeId
    }
    return undefined
  }

  /** Returns undefined if the server doesn't respond. */
  const isPaid = async () => {
    if (!order.rechargeSn) return false
    try {
      order.rechargeId ??= await findId()
      return order.rechargeId !== undefined && (await goodDataOf(rechargeRecord(order.rechargeId))).payState === RechargePayState.Paid
    } catch {
      return undefined
    }
  }

  /** Called after the payment: the next recharge needs a new order. */
  const finish = () => void (order = { ...unpaid })
  return { begun, send, isPaid, finish }
}

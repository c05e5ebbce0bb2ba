import type { ClosedInfo } from '@/api/business'
import type { Paged } from '@/api/paged'
import { hideLoading, modal, serverTime, TransportError, useIsLeft, usePage, type Change } from '@/shell'
import { L } from '@/utils/base'
import { begunPayment } from '@/utils/begunPayment'
import { isMadeSince, pause } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { useAnswer } from './useAnswer'
import { useOnce } from './useOnce'

/** An order as it was submitted. */
export interface SentOrder<Body = unknown> {
  body: Body
  /** Order numbers and pay numbers of the buyer's newest orders before this one. Missing if they didn't load in time. */
  earlier?: string[]
  /** Time of the submission by the server's clock. */
  sentAt?: number
  /** Pay number. Missing until it is certain that the server has the order. */
  paySn?: string
}

interface Books<Body> {
  /** The buyer's orders, the newest first. */
  list: () => Promise<Answer<Paged<{ paySn: string, orderSn: string }>>>
  detail: (orderSn: string) => Promise<Answer<{ createTime?: string }>>
  submit: (body: Body) => Promise<Answer<{ paySn: string } & ClosedInfo>>
  change: Change
}

/** Submits an order once. When the response is lost, the order is looked up in the buyer's list. */
export const useSentOrder = <Body>({ list, detail, submit, change }: Books<Body>) => {
  const once = useOnce()
  const isLeft = useIsLeft()

  const { data: orders, load } = useAnswer(list, { isExtra: true })

  /** Order numbers and pay numbers of the newest orders. Undefined if they don't load within three seconds. */
  const readEarlier = async () => await Promise.race([load(), pause(3000)]) ? orders.value!.list.flatMap(({ orderSn, paySn }) => [orderSn, paySn]) : undefined

  /** Whether the order was placed after `time`; undefined when that is unknown. */
  const isMadeSinceThen = async (orderSn: string, time: number) => {
    const { data } = await detail(orderSn)
    return data?.createTime ? isMadeSince(data.createTime, time) : undefined
  }

  /**
   * Finds the submitted order: the buyer's newest order, if its numbers aren't among the `earlier` ones. Returns false if there is no such order,
   * and undefined if the orders can't be loaded.
   */
  const find = async ({ earlier, sentAt = 0 }: Pick<SentOrder, 'earlier' | 'sentAt'>) => {
    if (!await load()) return undefined
    const [newest] = orders.value!.list
    if (!newest) return false
    const isIt = earlier ? !earlier.includes(newest.paySn || newest.orderSn) : await isMadeSinceThen(newest.orderSn, sentAt)
    return isIt && { data: { paySn: newest.paySn } }
  }

  const { path, query } = usePage()
  let underWay: Pick<SentOrder, 'earlier' | 'sentAt'> | undefined
  const begun = begunPayment(path + JSON.stringify(query), () => underWay)
  /** Submission that was interrupted when the app was closed. Not used for the final payment of a deposit order, which is simply submitted again. */
  let stopped = query.orderSn ? undefined : begun.get()

  /** Asks whether to place another order, as the submitted one can't be changed. Nothing is asked once the buyer has left the page. */
  const wantsAnother = async () => {
    if (isLeft()) return false
    hideLoading()
    return modal({ title: L('提示'), content: L('之前的订单已提交。重新下单会再生成一笔订单，确定重新下单吗？'), confirmText: L('重新下单') })
  }

  /** Whether the interrupted order has reached the server and the buyer doesn't want to place a second order. */
  const isEnough = async () => {
    const found = stopped ? await find(stopped) : false
    if (found === undefined) throw new TransportError('request:fail nobody can tell')
    if (found && !await wantsAnother()) return true
    stopped = undefined
    return false
  }

  /** Submits the order and returns the response's data. After an error message, returns false if nothing was ordered, and undefined if that is unknown. */
  const send = async (sent: SentOrder<Body>) => {
    if (await isEnough()) return false
    const submitNow = () => {
      sent.sentAt = serverTime()
      underWay = { earlier: sent.earlier, sentAt: sent.sentAt }
      begun.keep()
      return submit(sent.body)
    }
    const answer = await once.run({ send: submitNow, find: () => find(sent), row: sent, change })
    if (!once.isUnsettled(sent)) begun.forget()
    return answer ? answer.data : once.isUnsettled(sent) && undefined
  }

  return { readEarlier, find, send, wantsAnother }
}

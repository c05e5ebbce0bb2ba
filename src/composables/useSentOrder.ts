import type { ClosedInfo } from '@/api/business'
import type { Paged } from '@/api/paged'
import { hideLoading, modal, serverTime, TransportError, useIsLeft, usePage, type Change } from '@/shell'
import { L } from '@/utils/base'
import { begunPayment } from '@/utils/begunPayment'
import { isMadeSince, pause } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { useAnswer } from './useAnswer'
import { useOnce } from './useOnce'

/** An order as it went out to the mall. */
export interface SentOrder<Body = unknown> {
  body: Body
  /** The numbers and pay numbers of his newest orders before; an order doesn't wait for them. */
  earlier?: string[]
  /** When it went out. */
  sentAt?: number
  /** Once the mall is known to have it. */
  paySn?: string
}

interface Books<Body> {
  /** The buyer's orders, the newest first. */
  list: () => Promise<Answer<Paged<{ paySn: string, orderSn: string }>>>
  detail: (orderSn: string) => Promise<Answer<{ createTime?: string }>>
  submit: (body: Body) => Promise<Answer<{ paySn: string } & ClosedInfo>>
  change: Change
}

/** An order on its way into the mall's books: it goes out once, and is looked for there when its answer is lost. */
export const useSentOrder = <Body>({ list, detail, submit, change }: Books<Body>) => {
  const once = useOnce()
  const isLeft = useIsLeft()

  const { data: orders, load } = useAnswer(list, { isExtra: true })

  /** For `earlier`. */
  const readEarlier = async () => await Promise.race([load(), pause(3000)]) ? orders.value!.list.flatMap(({ orderSn, paySn }) => [orderSn, paySn]) : undefined

  /** Undefined when the mall doesn't tell. */
  const isMadeSinceThen = async (orderSn: string, time: number) => {
    const { data } = await detail(orderSn)
    return data?.createTime ? isMadeSince(data.createTime, time) : undefined
  }

  /**
   * It is the buyer's newest order, if that one wasn't there before: a presale's balance has a new pay number, a paid order of the
   * points mall none any more. False when the mall has none; undefined while nobody can tell.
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
  /** What was on its way from this page when the phone ended the app. A balance has its order already, and is just submitted anew. */
  let stopped = query.orderSn ? undefined : begun.get()

  /** What has gone out stays as it was: whether he wants one more order, only the buyer can say. Who has left is asked nothing. */
  const wantsAnother = async () => {
    if (isLeft()) return false
    hideLoading()
    return modal({ title: L('提示'), content: L('之前的订单已提交。重新下单会再生成一笔订单，确定重新下单吗？'), confirmText: L('重新下单') })
  }

  /** Whether that one has arrived, and is enough. */
  const isEnough = async () => {
    const found = stopped ? await find(stopped) : false
    if (found === undefined) throw new TransportError('request:fail nobody can tell')
    if (found && !await wantsAnother()) return true
    stopped = undefined
    return false
  }

  /** What the mall has made of it: false when nothing, undefined while nobody can tell. The buyer knows why. */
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

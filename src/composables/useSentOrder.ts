import type { ClosedInfo } from '@/api/business'
import type { Paged } from '@/api/paged'
import { serverTime } from '@/shell'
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
  since?: number
  /** Once the mall is known to have it. */
  paySn?: string
}

interface Books<Body> {
  /** The buyer's orders, the newest first. */
  list: () => Promise<Answer<Paged<{ paySn: string, orderSn: string }>>>
  detail: (orderSn: string) => Promise<Answer<{ createTime?: string }>>
  submit: (body: Body) => Promise<Answer<{ paySn: string } & ClosedInfo>>
}

/** An order on its way into the mall's books: it goes out once, and is looked for there when its answer is lost. */
export const useSentOrder = <Body>({ list, detail, submit }: Books<Body>) => {
  const once = useOnce()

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
  const find = async ({ earlier, since = 0 }: SentOrder) => {
    if (!await load()) return undefined
    const [newest] = orders.value!.list
    if (!newest) return false
    const isIt = earlier ? !earlier.includes(newest.paySn || newest.orderSn) : await isMadeSinceThen(newest.orderSn, since)
    return isIt && { data: { paySn: newest.paySn } }
  }

  /** What the mall has made of it: false when nothing, undefined while nobody can tell. The buyer knows why. */
  const send = async (sent: SentOrder<Body>) => {
    const submitNow = () => {
      sent.since = serverTime()
      return submit(sent.body)
    }
    const answer = await once.run({ send: submitNow, find: () => find(sent), row: sent })
    return answer ? answer.data : once.isUnsettled(sent) && undefined
  }

  return { readEarlier, find, send }
}

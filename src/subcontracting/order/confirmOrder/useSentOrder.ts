import { orderList, submitOrder as submit } from '@/api/business'
import { useOnce } from '@/composables/useOnce'
import type { Order, SentOrder } from './order'

/** An order on its way into the mall's books: it goes out once, and is looked for there when its answer is lost. */
export const useSentOrder = (order: Order, check: () => Promise<boolean>) => {
  const once = useOnce()

  /** The pay numbers of the buyer's newest orders. */
  const newestPaySns = async () => {
    const shopType = Number(order.goodsData[0]!.shopType)
    const answer = await orderList({ shopType, time: 0, state: '', current: 1, pageSize: 10 }).catch(() => undefined)
    return answer?.state === 200 ? answer.data.list.map(({ paySn }) => paySn) : undefined
  }

  /** It is the buyer's newest order, if that one wasn't there before. False when the mall has none; undefined while nobody can tell. */
  const find = async ({ earlier }: SentOrder) => {
    const numbers = await newestPaySns()
    const paySn = numbers?.[0]
    return numbers && (paySn && !earlier.includes(paySn) ? { data: { paySn } } : false)
  }

  /** A same-city store's check can go stale on the way: then it is made once more. */
  const sendChecked = async ({ body }: SentOrder) => {
    const answer = await submit(body)
    const isStale = order.o2o_methodType > 0 && body.checkId && answer.msg?.includes('无权访问')
    if (!isStale) return answer
    if (!await check()) return { ...answer, msg: '' }
    body.checkId = order.checkId
    return submit(body)
  }

  /** Gives the mall's answer once it has the order. The same order goes out with the same check, by which the mall knows it. */
  const send = async (sent: SentOrder) => {
    const answer = await once.run({ send: () => sendChecked(sent), find: () => find(sent), row: sent })
    if (!answer && !once.isUnsettled(sent)) order.sent = undefined
    return answer?.data
  }

  return { newestPaySns, find, send }
}

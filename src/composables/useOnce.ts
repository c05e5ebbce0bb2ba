import { events, hideLoading, modal, onBack, useIsLeft, type Change } from '@/shell'
import { L } from '@/utils/base'
import { msg, pause } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'
import { useBusy } from './useBusy'

/** What the lost answer would have said; false when nothing was done; undefined while nobody can tell. */
type Found<Data> = Partial<Answer<Data>> | false | undefined

export interface Deed<Data = unknown> {
  /** False, and nothing was sent: the user has called it off while an earlier attempt was looked up. */
  send: () => Promise<Answer<Data>> | false
  /**
   * Asks the mall what has become of this very call. Asked after an attempt without an answer, and after a refusal,
   * which comes along: phones repeat a call when its connection breaks, and the mall then refuses the second one.
   */
  find: (refusal?: Answer<Data>) => Promise<Found<Data>>
  /** By itself the user reads why the mall has refused. */
  refused?: (answer: Answer<Data>) => unknown
  /** Tells the pages that show the record, however it ended: what the mall refuses, somebody else may have changed. */
  change?: Change
  /** In a list: whose deed it is. */
  row?: unknown
  /** What goes out, where people may correct it before they try again: they hear when an earlier version is the one that counts. */
  content?: object
}

/** What the mall has said, if anything, and what became of the deed. */
const outcomeOf = async <Data>(call: Promise<Answer<Data>>, find: Deed<Data>['find']) => {
  const answer = await call.catch(ifLost)
  return { answer, found: answer?.state === 200 ? answer : await find(answer).catch(ifLost) }
}

/**
 * What must happen once, such as an order, a parcel or a comment. The call goes out once a tap, and the page stays while it is
 * on its way: what comes before it, such as a check or an upload, is given up with the page. After a call without an answer the
 * mall is asked, before anything is called a failure or sent again.
 *
 *     const { run } = useOnce('')
 *     const find = () => foundIn(orderDetail({ orderSn }), ({ orderState }) => orderState === 40, L('收货成功！'))
 *     const done = await run({ send: () => receiveOrder(orderSn), find })
 *     if (!done) return // The user knows why.
 */
export const useOnce = (overlay?: string, { mayLeave = false }: { /** Nobody waits for a like. */ mayLeave?: boolean } = {}) => {
  const { run: runAlone, ...marks } = useBusy(overlay)
  /** Rows whose last attempt got no answer, with what was sent and the question that would settle it. */
  const unsettled = new Map<unknown, { ask: () => Promise<Found<unknown>>, sent: string | undefined }>()
  const isLeft = mayLeave ? () => false : useIsLeft()
  // Whoever left now wouldn't learn how it ended.
  if (!mayLeave) onBack(() => marks.isBusy.value)

  const tellLost = () => void msg(L('网络异常，请稍后重试'))

  /** The mall's word, or undefined after the user was told why there is none. */
  const carryOut = async <Data>({ send, find, refused, row, content }: Deed<Data>): Promise<Partial<Answer<Data>> | undefined | void> => {
    const sent = JSON.stringify(content)
    const earlier = unsettled.get(row)
    const before = earlier && await earlier.ask().catch(ifLost) as Found<Data>
    if (before && earlier.sent !== sent) {
      hideLoading()
      await modal({ title: L('提示'), content: L('上次提交的内容已生效，之后的修改未提交，请核对'), showCancel: false })
    }
    if (before) return before
    if (earlier && before === undefined) return tellLost()

    const call = send()
    if (!call) return
    const { answer, found } = await outcomeOf(call, find)
    if (found) return found
    if (!answer) {
      unsettled.set(row, { ask: () => find(), sent })
      return tellLost()
    }
    unsettled.delete(row)
    if (refused) refused(answer)
    else msg(answer.msg)
  }

  const run = async <Data>(deed: Deed<Data>): Promise<Answer<Data> | undefined> => {
    if (isLeft()) return undefined
    const done = await runAlone(async () => {
      const outcome = await carryOut(deed)
      if (deed.change) events.emit(deed.change)
      return outcome
    }, deed.row)
    if (!done) return undefined
    unsettled.delete(deed.row)
    return { state: 200, msg: '', ...done } as Answer<Data>
  }

  /** Whether nobody knows yet how the last attempt has ended. */
  const isUnsettled = (row?: unknown) => unsettled.has(row)

  return { ...marks, isUnsettled, run }
}

/** What became of a deed, as its record tells: an order's new state, say. Without the record nobody can tell. */
export const foundIn = async <Record>(look: Promise<Answer<Record>>, isDone: (record: Record) => boolean, text: string) => {
  const { state, data } = await look
  return state === 200 ? isDone(data) && { msg: text } : undefined
}

interface CountedDeed<Data, Record> {
  send: () => Promise<Answer<Data>>
  look: () => Promise<Answer<Record>>
  /** Grows with each such deed, whoever does it. */
  count: (record: Record) => number
  text: string
  /** What somebody else has done to the record since the user saw it: he reads this, and nothing is sent. */
  objection?: (record: Record) => string | undefined
  /** How long the deed waits for the record, in ms. By itself as long as any call. */
  patience?: number
}

/**
 * A deed that leaves nothing but a number that has grown, such as that of an order's parcels. The record is read right before the
 * call goes out: what others did earlier isn't taken for this deed. Without the record it goes out all the same.
 */
export const countedDeed = <Data, Record>({ send, look, count, text, objection, patience = 20_000 }: CountedDeed<Data, Record>): Deed<Data> => {
  let before: number | undefined
  return {
    send: async () => {
      const answer = await Promise.race([look().catch(ifLost), pause(patience)])
      const isRead = answer?.state === 200
      before = isRead ? count(answer.data) : undefined
      const reason = isRead && objection?.(answer.data)
      return reason ? { state: 255, msg: reason, data: undefined as Data } : send()
    },
    find: async () => before !== undefined && foundIn(look(), (record) => count(record) > before!, text),
  }
}

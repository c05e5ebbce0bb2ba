import { AnswerState } from '@/api/codes/answer'
import { events, hideLoading, modal, onBack, useIsLeft, type Change } from '@/shell'
import { L } from '@/utils/base'
import { msg, pause } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'
import { useBusy } from './useBusy'

/**
 * Outcome of a request, read from the server afterwards. An object replaces the response: the request has taken effect. False: it hasn't.
 * Undefined: the outcome is unknown.
 */
type Found<Data> = Partial<Answer<Data>> | false | undefined

export interface Deed<Data = unknown> {
  /** Sends the request. Returns false without sending anything if the user has cancelled the action. */
  send: () => Promise<Answer<Data>> | false
  /**
   * Reads from the server whether the request has taken effect. Called if no response came, and after an error response: phones repeat a
   * request when its connection breaks, and the server then refuses the second one.
   */
  find: (refusal?: Answer<Data>) => Promise<Found<Data>>
  /** Replaces the default error message. */
  refused?: (answer: Answer<Data>) => unknown
  /** Event for the pages that show the record. Emitted after errors, too, because somebody else may have changed the record. */
  change?: Change
  /** The row of a list to which the action belongs. */
  row?: unknown
  /** Submitted data that the user may change before another attempt. If an earlier version was saved, a message says so. */
  content?: object
}

/** Says that the data was saved as submitted first, without the changes since then. */
export const tellUnsent = () => modal({ title: L('提示'), content: L('上次提交的内容已生效，之后的修改未提交，请核对'), showCancel: false })

/** Waits for the response. Unless it reports a success, also reads from the server whether the request has taken effect. */
const outcomeOf = async <Data>(call: Promise<Answer<Data>>, find: Deed<Data>['find']) => {
  const answer = await call.catch(ifLost)
  return { answer, found: answer?.state === 200 ? answer : await find(answer).catch(ifLost) }
}

/**
 * For actions that must happen only once, such as an order, a parcel or a comment. Each tap sends one request, and the page can't be left
 * meanwhile. If the page was closed during a check or an upload before the request, nothing is sent. After a lost response, the outcome is read from the
 * server before an error shows or anything is sent again.
 *
 *     const { run } = useOnce('')
 *     const find = () => foundIn(orderDetail({ orderSn }), ({ orderState }) => orderState === 40, L('收货成功！'))
 *     const done = await run({ send: () => receiveOrder(orderSn), find })
 *     if (!done) return // An error message has been shown.
 */
export const useOnce = (overlay?: string, { mayLeave = false }: { /** For actions nobody waits for, e.g. a like. */ mayLeave?: boolean } = {}) => {
  const { run: runAlone, ...marks } = useBusy(overlay)
  /** Rows whose last attempt got no response, with the sent data and the function that reads the outcome. */
  const unsettled = new Map<unknown, { ask: () => Promise<Found<unknown>>, sent: string | undefined }>()
  const isLeft = mayLeave ? () => false : useIsLeft()
  // Blocks the back key during the request: otherwise the user would miss the result.
  if (!mayLeave) onBack(() => marks.isBusy.value)

  const tellLost = () => void msg(L('网络异常，请稍后重试'))

  /** Sends the request once. Resolves to the server's response, or to undefined after an error message. */
  const carryOut = async <Data>({ send, find, refused, row, content }: Deed<Data>): Promise<Partial<Answer<Data>> | undefined | void> => {
    const sent = JSON.stringify(content)
    const earlier = unsettled.get(row)
    const before = earlier && await earlier.ask().catch(ifLost) as Found<Data>
    if (before && earlier.sent !== sent) {
      hideLoading()
      await tellUnsent()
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

  /** Whether the outcome of the last attempt is still unknown. */
  const isUnsettled = (row?: unknown) => unsettled.has(row)

  return { ...marks, isUnsettled, run }
}

/** Outcome of an action, read from its record, such as an order's new state. Undefined when the record can't be read. */
export const foundIn = async <Record>(look: Promise<Answer<Record>>, isDone: (record: Record) => boolean, text: string) => {
  const { state, data } = await look
  return state === 200 ? isDone(data) && { msg: text } : undefined
}

interface CountedDeed<Data, Record> {
  send: () => Promise<Answer<Data>>
  look: () => Promise<Answer<Record>>
  /** Returns the number in the record that each such action increases, even if another person carries it out. */
  count: (record: Record) => number
  text: string
  /** Error message if somebody else has changed the record since the user saw it. The request isn't sent then. */
  objection?: (record: Record) => string | undefined
  /** Time in ms to wait for the record before the request is sent. */
  patience?: number
}

/**
 * An action whose success shows only in a number that increases, such as an order's number of parcels. The number is read right before
 * the request, because other people may have increased it before. If the number can't be read, the request is sent all the same.
 */
export const countedDeed = <Data, Record>({ send, look, count, text, objection, patience = 20_000 }: CountedDeed<Data, Record>): Deed<Data> => {
  let before: number | undefined
  return {
    send: async () => {
      const answer = await Promise.race([look().catch(ifLost), pause(patience)])
      const isRead = answer?.state === 200
      before = isRead ? count(answer.data) : undefined
      const reason = isRead && objection?.(answer.data)
      return reason ? { state: AnswerState.Refused, msg: reason, data: undefined as Data } : send()
    },
    find: async () => before !== undefined && foundIn(look(), (record) => count(record) > before!, text),
  }
}

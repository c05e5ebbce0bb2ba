import { L } from './base/language'
import { format } from './common/dates'

type Value = number | string | null | undefined

const toFixNum = (value: Value, decimals: number) => Number(value).toFixed(decimals)

/** Formatting functions for templates. */
export const filters = {
  toFix: (value: Value) => toFixNum(value, 2),
  toFixNum,
  /** Splits a price into its integer part and its decimals, because pages show them in different sizes. */
  toSplit: (value: number | string) => String(value).split('.'),
  toNum: (value: Value) => Number(value),
  toStr: (value: Value) => String(value),
  toFloat: (value: number | string) => parseFloat(String(value)),
  toLength: (value: Value) => String(value).length,
  toSubstring: (text: string, start: number, end: number) => text.substring(start, end),
  toReverse: <T>(list: T[]) => list.reverse(),
  /** Chinese numeral for an index: 0 becomes "一". */
  toReplace: (index: number) => {
    const numeral = '一二三四五六七八九'[index]
    return numeral && L(numeral)
  },
  /** The date of a timestamp in milliseconds. */
  getDateTime: (time: number | string) => format(new Date(Number(time)), 'yyyy-MM-dd'),
  /** Date and time of a timestamp in seconds. */
  getDateTime1: (time: number | string) => format(new Date(Number(time) * 1000), 'yyyy-MM-dd hh:mm:ss'),
  /** Masks a reviewer's name: "张****三" for 张三丰. After an account was closed, there may be no name. */
  toAnonymous: (name = '') => {
    const letters = [...name]
    return `${letters[0] ?? ''}****${letters.at(-2) ?? ''}`
  },
}

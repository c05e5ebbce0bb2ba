/** Splits a price, because pages show its parts in different sizes: `int` is "12", `decimal` is ".34", `all` is "12.34". Further decimals are cut off, not rounded. */
export const getPartNumber = (value: number | string | null | undefined, part: 'int' | 'decimal' | 'all'): string | 0 => {
  if (value === undefined || value === null) return 0
  const [int = '', decimals = ''] = String(value).split('.')
  const decimal = `.${decimals.slice(0, 2).padEnd(2, '0')}`
  return { int, decimal, all: int + decimal }[part] ?? ''
}

/** 12345 becomes "1.2w"; up to 10000 a number stays as it is. */
export const formatW = <T extends number | string>(number: T): T | string =>
  Number(number) > 10_000 ? `${Math.round(Number(number) / 1000) / 10}w` : number

/** Like `formatW`, with two decimals and from 10000 on: 12345 becomes "1.23w". */
export const initNum = (value: number | string) =>
  Number(value) > 9999 ? `${Math.round(Number(value) / 100) / 100}w` : value

/** "85%" without its "%". */
export const formatPercent = (text: string) => text.slice(0, -1)

/** Hides part of a text: with 4, 6 and "****" a phone number keeps its first three and last four digits. */
export const replaceConByPosition = (text: string, start: number, end: number, mask: string) =>
  text.slice(0, start - 1) + mask + text.slice(end + 1)

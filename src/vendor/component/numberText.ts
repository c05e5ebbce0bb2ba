export interface NumberBounds { min?: number, max?: number, precision?: number }

/** Converts typed text to a number. With several decimal points only the whole part counts. */
const numberOf = (text: string) => {
  const [whole, ...decimals] = text.split('.')
  return Number(decimals.length > 1 ? whole : text)
}

/** Moves the decimal point by `places`. The text of the number may already have an exponent: JavaScript writes very small numbers as "1e-7". */
const shifted = (number: number, places: number) => {
  const [digits, exponent = 0] = String(number).split('e')
  return Number(`${digits}e${Number(exponent) + places}`)
}
/** Rounds without binary errors: 1.005 becomes 1.01. */
const rounded = (number: number, precision: number) => shifted(Math.round(shifted(number, precision)), -precision).toFixed(precision)

/** Text of a number field that loses the focus: within its bounds, with fixed decimals. Empty if the text isn't a number. */
export const numberText = (text: string, { min = 0, max = 999999.99, precision = 0 }: NumberBounds = {}): string => {
  const number = text.trim() ? numberOf(text) : NaN
  return Number.isNaN(number) ? '' : rounded(Math.min(Math.max(number, min), max), precision)
}

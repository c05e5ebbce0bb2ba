export interface NumberBounds { min?: number, max?: number, precision?: number }

/** What was typed, as a number: from a second point on nothing counts. */
const numberOf = (text: string) => {
  const [whole, ...decimals] = text.split('.')
  return Number(decimals.length > 1 ? whole : text)
}

/** Moves the decimal point. A very small number is written with an exponent already. */
const shifted = (number: number, places: number) => {
  const [digits, exponent = 0] = String(number).split('e')
  return Number(`${digits}e${Number(exponent) + places}`)
}
/** Rounds as one does on paper: 1.005 is 1.01. */
const rounded = (number: number, precision: number) => shifted(Math.round(shifted(number, precision)), -precision).toFixed(precision)

/** What a number field shows once it is left: within its bounds, with its decimals. What is no number counts as nothing typed. */
export const numberText = (text: string, { min = 0, max = 999999.99, precision = 0 }: NumberBounds = {}): string => {
  const number = text.trim() ? numberOf(text) : NaN
  return Number.isNaN(number) ? '' : rounded(Math.min(Math.max(number, min), max), precision)
}

export interface NumberBounds { min?: number, max?: number, precision?: number }

/** What was typed, as a number: from a second point on nothing counts. */
const numberOf = (text: string) => {
  const [whole, ...decimals] = text.split('.')
  return Number(decimals.length > 1 ? whole : text)
}

/** Rounds as one does on paper: 1.005 is 1.01. */
const rounded = (number: number, precision: number) =>
  Number(`${Math.round(Number(`${number}e${precision}`))}e-${precision}`).toFixed(precision)

/** What a number field shows once it is left: within its bounds, with its decimals. What is no number counts as nothing typed. */
export const numberText = (text: string, { min = 0, max = 999999.99, precision = 0 }: NumberBounds = {}): string => {
  const number = text.trim() ? numberOf(text) : NaN
  return Number.isNaN(number) ? '' : rounded(Math.min(Math.max(number, min), max), precision)
}

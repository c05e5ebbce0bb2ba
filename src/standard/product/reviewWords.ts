/** Text of a review. When the buyer has written none, it follows from the number of stars. */
export const reviewText = ({ content, score }: { content?: string, score: number }) =>
  content || (score >= 4 ? '好评' : score < 2 ? '差评' : '中评')

/** One of the store's ratings with one decimal, "--" when there is none, and its level. */
export const rating = (value: number | string | undefined) => {
  const score = Number(value)
  const level = value !== undefined && value !== null && score < 2 ? 'low' : score > 4 ? 'high' : 'middle'
  return { text: score ? score.toFixed(1) : '--', level } as const
}

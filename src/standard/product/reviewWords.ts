/** Text of a review. If the buyer has written nothing, the text depends on the number of stars. */
export const reviewText = ({ content, score }: { content?: string, score: number }) =>
  content || (score >= 4 ? '好评' : score < 2 ? '差评' : '中评')

/** A store's rating as a text with one decimal, or "--" without a rating, and its level. */
export const rating = (value: number | string | undefined) => {
  const score = Number(value)
  const level = value !== undefined && value !== null && score < 2 ? 'low' : score > 4 ? 'high' : 'middle'
  return { text: score ? score.toFixed(1) : '--', level } as const
}

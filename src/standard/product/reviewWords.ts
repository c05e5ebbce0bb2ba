/** What a review without a text says by its stars. */
export const reviewText = ({ content, score }: { content?: string, score: number }) =>
  content || (score >= 4 ? '好评' : score < 2 ? '差评' : '中评')

/** One of the store's ratings: with one decimal, "--" without one, and how it compares. */
export const rating = (value: number | string | undefined) => {
  const score = Number(value)
  const level = value !== undefined && value !== null && score < 2 ? 'low' : score > 4 ? 'high' : 'middle'
  return { text: score ? score.toFixed(1) : '--', level } as const
}

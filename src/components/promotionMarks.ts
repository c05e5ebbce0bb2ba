/** Splits the text of a promotion and marks the parts to highlight: texts in <brackets>, which are removed, and "x" with a digit. */
export const promotionMarks = (text = '') =>
  text.split(/(<[^<>]*>|x\d)/)
    .map((part, index) => ({ text: part.replace(/^<|>$/g, ''), isMarked: index % 2 === 1 }))
    .filter((part) => part.text)

/** Cuts a promotion's description where it is to stand out: at <texts in brackets>, which lose them, and at an "x" with its number. */
export const promotionMarks = (text = '') =>
  text.split(/(<[^<>]*>|x\d)/)
    .map((part, index) => ({ text: part.replace(/^<|>$/g, ''), isMarked: index % 2 === 1 }))
    .filter((part) => part.text)

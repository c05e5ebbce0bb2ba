/** A reduction such as "满<59>元减<6>元", cut where its figures stand out: those in brackets, and "x2". */
export const markedFigures = (text: string) => text.split(/<([^<>]*)>|(x\d)/)
  .flatMap((part, index) => part ? { text: part, isMarked: index % 3 > 0 } : [])

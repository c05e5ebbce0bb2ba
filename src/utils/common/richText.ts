const signs: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

export const unescapeSigns = (text: string) => text.replace(/&(lt|gt|nbsp|amp|quot);/gi, (_, name: string) => signs[name.toLowerCase()]!)

/** The mall stores rich text with its markup escaped. What comes out is for `htmlView`, which makes it safe. */
export const quillEscapeToHtml = (text: string | null | undefined) =>
  unescapeSigns(text ?? '').replaceAll('<img', '<img class=\'rich_text_image\'')

/** A name that a search found, cut where the mall marks the searched word with `font`. All else in it is plain text. */
export const searchMarks = (name: string | null | undefined) =>
  (name ?? '').split(/<font[^<>]*>(.*?)<\/font>/is)
    .map((text, index) => ({ text, isMarked: index % 2 === 1 }))
    .filter(({ text }) => text)

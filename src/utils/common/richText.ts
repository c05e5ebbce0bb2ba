const signs: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

/** The mall stores rich text with its markup escaped. What comes out is for `htmlView`, which makes it safe. */
export const quillEscapeToHtml = (text: string | null | undefined) =>
  (text ?? '')
    .replace(/&(lt|gt|nbsp|amp|quot);/gi, (_, name: string) => signs[name.toLowerCase()]!)
    .replaceAll('<img', '<img class=\'rich_text_image\'')

/** A name that a search found, cut where the mall marks the searched word with `font`. All else in it is plain text. */
export const searchMarks = (name: string | null | undefined) =>
  (name ?? '').split(/<font[^<>]*>(.*?)<\/font>/is)
    .map((text, index) => ({ text, isMarked: index % 2 === 1 }))
    .filter(({ text }) => text)

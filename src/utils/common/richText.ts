const signs: Record<string, string> = { lt: '<', gt: '>', nbsp: ' ', amp: '&', quot: '"' }

export const unescapeSigns = (text: string) => text.replace(/&(lt|gt|nbsp|amp|quot);/gi, (_, name: string) => signs[name.toLowerCase()]!)

/** Unescapes the markup of rich text from the server. The result isn't safe by itself: show it with `htmlView`, which sanitises it. */
export const quillEscapeToHtml = (text: string | null | undefined) =>
  unescapeSigns(text ?? '').replaceAll('<img', '<img class=\'rich_text_image\'')

/** Splits the name of a search result at the `font` tags with which the server marks the searched word. All other text is plain. */
export const searchMarks = (name: string | null | undefined) =>
  (name ?? '').split(/<font[^<>]*>(.*?)<\/font>/is)
    .map((text, index) => ({ text, isMarked: index % 2 === 1 }))
    .filter(({ text }) => text)

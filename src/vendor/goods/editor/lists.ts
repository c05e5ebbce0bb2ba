/** Markers in front of to-do items, open and done. */
const boxes: Record<string, string> = { unchecked: '☐', checked: '☑' }

/**
 * Converts a list to HTML that needs no style sheet: each item has its own inline styles, including the indentation.
 * `contentOf` returns the inner HTML of an item.
 */
export const listHtml = (list: Element, contentOf: (item: HTMLElement) => string) => {
  const page = document.createElement('div')
  let number = 0
  for (const item of list.children as HTMLCollectionOf<HTMLElement>) {
    const kind = item.dataset.list ?? ''
    const tag = kind === 'ordered' ? 'ol' : 'ul'
    let group = page.lastElementChild
    if (group?.localName !== tag) {
      group = page.appendChild(document.createElement(tag))
      // A numbered list continues its numbers after items of another kind.
      if (tag === 'ol' && number) group.setAttribute('start', String(number + 1))
    }
    if (tag === 'ol') number += 1

    const row = group.appendChild(document.createElement('li'))
    const { style } = document.createElement('li')
    style.cssText = item.style.cssText
    // Indented by a margin, so that the bullet moves along with its text.
    style.marginLeft = style.paddingLeft
    style.paddingLeft = ''
    if (['center', 'right'].includes(style.textAlign) || style.direction === 'rtl') style.listStylePosition = 'inside'
    if (boxes[kind]) style.listStyleType = `"${boxes[kind]} "`
    if (style.cssText) row.setAttribute('style', style.cssText)
    row.innerHTML = contentOf(item)
  }
  return page.innerHTML
}

/** Restores the editor's formats from the styles that `listHtml` has set. */
export const itemFormats = ({ style }: HTMLElement) => {
  const kind = Object.keys(boxes).find((name) => style.listStyleType.includes(boxes[name]!))
  const indent = parseInt(style.marginLeft) / 2
  return { ...kind && { list: kind }, ...indent > 0 && { indent } }
}

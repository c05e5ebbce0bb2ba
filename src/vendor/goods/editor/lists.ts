/** What stands before an item that is to be done, or has been. */
const boxes: Record<string, string> = { unchecked: '☐', checked: '☑' }

/**
 * Writes a list for pages without the editor's style sheet: all looks of an item stand in the item itself, its indentation as well.
 * `contentOf` gives the HTML of what an item says.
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
      // It goes on with its numbers after items of another kind.
      if (tag === 'ol' && number) group.setAttribute('start', String(number + 1))
    }
    if (tag === 'ol') number += 1

    const row = group.appendChild(document.createElement('li'))
    const { style } = document.createElement('li')
    style.cssText = item.style.cssText
    // The mark moves with the text.
    style.marginLeft = style.paddingLeft
    style.paddingLeft = ''
    if (['center', 'right'].includes(style.textAlign) || style.direction === 'rtl') style.listStylePosition = 'inside'
    if (boxes[kind]) style.listStyleType = `"${boxes[kind]} "`
    if (style.cssText) row.setAttribute('style', style.cssText)
    row.innerHTML = contentOf(item)
  }
  return page.innerHTML
}

/** The formats of the editor that such an item had. */
export const itemFormats = ({ style }: HTMLElement) => {
  const kind = Object.keys(boxes).find((name) => style.listStyleType.includes(boxes[name]!))
  const indent = parseInt(style.marginLeft) / 2
  return { ...kind && { list: kind }, ...indent > 0 && { indent } }
}

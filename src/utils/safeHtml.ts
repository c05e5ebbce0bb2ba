import type { Config } from 'dompurify'

/**
 * Makes HTML from the mall, from sellers and from other users safe to draw: what isn't listed here is left out.
 * The result belongs into a shadow root, as `htmlView` does it: there its style rules reach nothing else.
 */
const allowed: Config = {
  ALLOWED_TAGS: [
    'a', 'article', 'b', 'big', 'blockquote', 'br', 'caption', 'center', 'code', 'col', 'colgroup', 'dd', 'del', 'div', 'dl', 'dt', 'em',
    'figcaption', 'figure', 'font', 'footer', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'header', 'hr', 'i', 'img', 'ins', 'li', 'ol', 'p', 'pre', 's',
    'section', 'small', 'source', 'span', 'strike', 'strong', 'style', 'sub', 'sup', 'table', 'tbody', 'td', 'tfoot', 'th', 'thead', 'tr', 'u', 'ul',
    'video', '#text',
  ],
  ALLOWED_ATTR: [
    'align', 'alt', 'bgcolor', 'border', 'cellpadding', 'cellspacing', 'class', 'color', 'colspan', 'controls', 'face', 'height', 'href', 'poster',
    'rowspan', 'size', 'span', 'src', 'start', 'style', 'title', 'valign', 'width',
  ],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  // Keeps style rules that stand before everything else.
  FORCE_BODY: true,
  RETURN_DOM_FRAGMENT: true,
}

const properties = new RegExp(`^(${[
  'align', 'background', 'border', 'bottom', 'box', 'caption', 'clear', 'color', 'column', 'direction', 'display', 'flex', 'float', 'font', 'gap',
  'grid', 'height', 'inset', 'justify', 'left', 'letter', 'line', 'list', 'margin', 'max', 'min', 'object', 'opacity', 'order', 'overflow', 'padding',
  'position', 'right', 'row', 'table', 'text', 'top', 'transform', 'vertical', 'visibility', 'white', 'width', 'word', 'writing', 'z',
].join('|')})(-|$)`)
const functions = /^(calc|var|rgba?|hsla?|(repeating-)?(linear|radial)-gradient|(rotate|scale|skew|translate)[XYZ]?|matrix|url)$/i

/** Sellers' tools leave the scheme out, which would be the phone's own here. */
const withScheme = (text: string) => text.replace(/(^|url\(["']?)\/\//gi, '$1https://')

const isLink = (address: string) => /^https?:\/\//i.test(address)
const isPicture = (address: string) => isLink(address) || /^data:image\//i.test(address)
/** Attributes that hold an address, and which ones are let through. */
const addresses = new Map([['href', isLink], ['src', isPicture], ['poster', isPicture]])

const isSafeDeclaration = (declaration: string) => {
  const [name = ''] = declaration.trim().split(':')
  const calls = [...declaration.matchAll(/([\w-]*)\((?=["']?([^"'()]*))/g)]
  return properties.test(name) && calls.every(([, call = '', argument = '']) =>
    !call || functions.test(call) && (call.toLowerCase() !== 'url' || isPicture(argument)))
}

/** Reads declarations as the browser writes them: without comments, with balanced quotes and brackets. An escaped quote would mislead it. */
const safeDeclarations = (style: CSSStyleDeclaration) => {
  const cssText = withScheme(style.cssText)
  if (cssText.includes('\\')) return ''
  const declarations = cssText.match(/("[^"]*"|'[^']*'|\(("[^"]*"|'[^']*'|[^"')])*\)|[^;"'(])+/g) ?? []
  return declarations.filter(isSafeDeclaration).join(';')
}

/** Lengths in rpx become real ones; those in px, too, when the text was drawn for a screen 750 wide. Names and addresses stay. */
const withLengths = (css: string, isScaled: boolean) =>
  css.replace(/url\([^()]*|[a-z_#][\w-]*|([-+]?\.?\d[\d.]*)([a-z]*)/gi, (token, number?: string, unit?: string) =>
    unit === 'rpx' || isScaled && unit === 'px' ? `calc(${number} * var(--rpx))` : token)

/** What an inline style may say. */
export const safeStyle = (css: string, isScaled = false): string => {
  const { style } = document.createElement('p')
  style.cssText = withLengths(css, isScaled)
  return safeDeclarations(style)
}

/** Keeps plain rules alone, and none for the view itself. */
const safeRules = (css: string, isScaled: boolean) => {
  const page = document.implementation.createHTMLDocument('')
  const style = page.createElement('style')
  style.textContent = withLengths(css, isScaled)
  page.head.append(style)
  return [...style.sheet?.cssRules ?? []]
    .filter((rule): rule is CSSStyleRule => 'selectorText' in rule)
    .filter(({ selectorText }) => !/:host|::slotted/i.test(selectorText))
    .map((rule) => `${rule.selectorText}{${safeDeclarations(rule.style)}}`)
    .join('')
}

/** The safe part of an HTML text. `isScaled`: its lengths in px are meant for a screen 750 wide. */
export const safeHtml = async (html: string, isScaled = false): Promise<DocumentFragment> => {
  const { default: createPurifier } = await import('dompurify')
  const purify = createPurifier(window)
  purify.addHook('uponSanitizeElement', (node) => {
    if (node.nodeName === 'STYLE') node.textContent = safeRules(node.textContent ?? '', isScaled)
  })
  purify.addHook('uponSanitizeAttribute', (_, attribute) => {
    const isSafe = addresses.get(attribute.attrName)
    if (isSafe) attribute.attrValue = withScheme(attribute.attrValue)
    if (isSafe?.(attribute.attrValue) === false) attribute.keepAttr = false
    if (attribute.attrName === 'style') attribute.attrValue = safeStyle(attribute.attrValue, isScaled)
  })
  return purify.sanitize(html, allowed) as unknown as DocumentFragment
}

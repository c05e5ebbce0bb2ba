import type { Config } from 'dompurify'

/**
 * Sanitises HTML from the mall, from sellers and from other users: everything that isn't listed here is removed.
 * The result belongs into a shadow root, as in `htmlView`, so that its style rules affect nothing else.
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
  // Without it a `style` element at the very beginning is dropped.
  FORCE_BODY: true,
  RETURN_DOM_FRAGMENT: true,
}

const properties = new RegExp(`^(${[
  'align', 'background', 'border', 'bottom', 'box', 'caption', 'clear', 'color', 'column', 'direction', 'display', 'flex', 'float', 'font', 'gap',
  'grid', 'height', 'inset', 'justify', 'left', 'letter', 'line', 'list', 'margin', 'max', 'min', 'object', 'opacity', 'order', 'overflow', 'padding',
  'position', 'right', 'row', 'table', 'text', 'top', 'transform', 'vertical', 'visibility', 'white', 'width', 'word', 'writing', 'z',
].join('|')})(-|$)`)
const functions = /^(calc|var|rgba?|hsla?|(repeating-)?(linear|radial)-gradient|(rotate|scale|skew|translate)[XYZ]?|matrix|url)$/i

/** Adds "https:" to URLs that begin with "//": they would take the scheme of the app's own page. */
const withScheme = (text: string) => text.replace(/(^|url\(["']?)\/\//gi, '$1https://')

const isLink = (address: string) => /^https?:\/\//i.test(address)
const isPicture = (address: string) => isLink(address) || /^data:image\//i.test(address)
/** Attributes that hold a URL, with the check that it has to pass. */
const addresses = new Map([['href', isLink], ['src', isPicture], ['poster', isPicture]])

const isSafeDeclaration = (declaration: string) => {
  const [name = ''] = declaration.trim().split(':')
  const calls = [...declaration.matchAll(/([\w-]*)\((?=["']?([^"'()]*))/g)]
  return properties.test(name) && calls.every(([, call = '', argument = '']) =>
    !call || functions.test(call) && (call.toLowerCase() !== 'url' || isPicture(argument)))
}

/**
 * Keeps the safe declarations. The browser writes `cssText` without comments and with balanced quotes.
 * Styles with a backslash are dropped: escaped quotes would break the pattern.
 */
const safeDeclarations = (style: CSSStyleDeclaration) => {
  const cssText = withScheme(style.cssText)
  if (cssText.includes('\\')) return ''
  const declarations = cssText.match(/("[^"]*"|'[^']*'|\(("[^"]*"|'[^']*'|[^"')])*\)|[^;"'(])+/g) ?? []
  return declarations.filter(isSafeDeclaration).join(';')
}

/** Converts lengths in rpx, and with `isScaled` also those in px, which are meant for a screen 750 wide. Names and URLs stay. */
const withLengths = (css: string, isScaled: boolean) =>
  css.replace(/url\([^()]*|[a-z_#][\w-]*|([-+]?\.?\d[\d.]*)([a-z]*)/gi, (token, number?: string, unit?: string) =>
    unit === 'rpx' || isScaled && unit === 'px' ? `calc(${number} * var(--rpx))` : token)

/** Sanitises an inline style. */
export const safeStyle = (css: string, isScaled = false): string => {
  const { style } = document.createElement('p')
  style.cssText = withLengths(css, isScaled)
  return safeDeclarations(style)
}

/** Sanitises a style sheet: keeps only plain rules, and none for the element around the HTML. */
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

/** Sanitises an HTML text. `isScaled`: its lengths in px are meant for a screen 750 wide. */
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

import Quill, { Delta, Parchment, type Range } from 'quill'
import type ClipboardModule from 'quill/modules/clipboard'
import 'quill/dist/quill.core.css'
import { itemFormats, listHtml } from './lists'
import type { FormatValue } from './tools'

const { Scope, StyleAttributor } = Parchment

/** Indentation in steps of two letters' width. "+1" and "-1" change the current indentation. */
class Indent extends StyleAttributor {
  override canAdd() {
    return true
  }

  override add(node: HTMLElement, value: string | number) {
    const steps = value === '+1' || value === '-1' ? this.value(node) + Number(value) : Number(value)
    if (steps > 0) return super.add(node, `${steps * 2}em`)
    this.remove(node)
    return true
  }

  override value(node: HTMLElement): number {
    return parseInt(super.value(node)) / 2 || 0
  }
}

const BlockEmbed = Quill.import('blots/block/embed') as typeof Parchment.EmbedBlot
class Divider extends BlockEmbed {
  static override blotName = 'divider'
  static override tagName = 'hr'
}

const looks = '<style>img, video, table { max-width: 100% } img { height: auto }</style>'
/**
 * Element for content that can't be edited here, such as a table or a video. The content stays unchanged. It is shown in a shadow
 * root, so that its styles affect nothing else.
 */
class Kept extends BlockEmbed {
  static override blotName = 'kept'
  static override tagName = 'kept-part'

  static override create(html: string) {
    const node = super.create() as HTMLElement
    node.contentEditable = 'false'
    node.attachShadow({ mode: 'open' }).innerHTML = looks + html
    return node
  }

  static override value(node: HTMLElement) {
    return node.shadowRoot?.innerHTML.slice(looks.length)
  }

  html() {
    const { style } = this.domNode as HTMLElement
    const html = Kept.value(this.domNode as HTMLElement) ?? ''
    return style.cssText ? `<div style="${style.cssText}">${html}</div>` : html
  }
}

/** Converts px in inline styles to pt, as in `tools`: buyers' pages scale px down. The width of a picture stays, because it becomes an attribute. */
const inPoints = (html: string) => html.replace(/style="[^"]*"/g, (style) =>
  style.replace(/(width: *)?([\d.]+)px/g, (found, width: string | undefined, length: string) => width ? found : `${+(Number(length) * 0.75).toFixed(2)}pt`))

const Clipboard = Quill.import('modules/clipboard') as typeof ClipboardModule
/** Pastes text from other apps and websites as large as it looks in the editor. Text from a description keeps its styles. */
class PastingClipboard extends Clipboard {
  /** Text last copied from a description, perhaps of other goods. */
  private static copied = ''

  override onCopy(range: Range, isCut: boolean) {
    const copy = super.onCopy(range, isCut)
    PastingClipboard.copied = copy.text
    return copy
  }

  override onPaste(range: Range, { text, html }: { text?: string, html?: string }) {
    super.onPaste(range, { text, html: html && text !== PastingClipboard.copied ? inPoints(html) : html })
  }
}

/**
 * Replaces tables and videos, which can't be edited, by placeholders with an index. Returns the HTML of the replaced elements.
 * An element that contains nothing else, such as a centred paragraph, is replaced as a whole.
 */
const takeOut = (page: Element) => {
  const parts: string[] = []
  for (const node of page.querySelectorAll('table, video')) {
    // Skips nodes that were replaced together with the table around them.
    if (!page.contains(node)) continue
    let part = node
    while (part.parentElement !== page && part.parentElement!.children.length === 1 && part.parentElement!.textContent!.trim() === part.textContent!.trim()) part = part.parentElement!
    const place = document.createElement(Kept.tagName)
    place.textContent = String(parts.push(part.outerHTML) - 1)
    part.replaceWith(place)
  }
  return parts
}

const styles: [name: string, property: string, scope: Parchment.Scope][] = [
  ['align', 'text-align', Scope.BLOCK],
  ['direction', 'direction', Scope.BLOCK],
  ['lineHeight', 'line-height', Scope.BLOCK],
  ['marginTop', 'margin-top', Scope.BLOCK],
  ['marginBottom', 'margin-bottom', Scope.BLOCK],
  ['letterSpacing', 'letter-spacing', Scope.INLINE],
  ['fontSize', 'font-size', Scope.INLINE],
  ['color', 'color', Scope.INLINE],
  ['backgroundColor', 'background-color', Scope.INLINE],
]
// Formats are inline styles, because buyers see the text without the editor's style sheet.
Quill.register({
  ...Object.fromEntries(styles.map(([name, property, scope]) => [`formats/${name}`, new StyleAttributor(name, property, { scope })])),
  'formats/indent': new Indent('indent', 'padding-left', { scope: Scope.BLOCK }),
  'formats/divider': Divider,
  'formats/kept': Kept,
  'modules/clipboard': PastingClipboard,
}, true)

const formats = [...styles.map(([name]) => name), 'indent', 'divider', 'kept', 'bold', 'italic', 'underline', 'strike', 'list', 'header', 'script', 'link', 'image']

interface Options {
  placeholder: string
  onInput: (html: string) => void
  /** Called with the formats at the cursor. */
  onStatusChange: (formats: Record<string, unknown>) => void
  onImageTap: (image: { width: (text: string | false) => void, remove: () => void }) => void
}

/** An editor for rich texts inside an element. */
export const createEditor = (element: HTMLElement, { placeholder, onInput, onStatusChange, onImageTap }: Options) => {
  // `mimetypes` is empty, so that the editor ignores pasted picture files. Otherwise it would embed them in the text as data.
  const quill = new Quill(element, { placeholder, formats, modules: { toolbar: false, uploader: { mimetypes: [] } } })
  quill.root.ariaLabel = placeholder
  // Keeps a picture's width that was given as an inline style.
  quill.clipboard.addMatcher('img', (node, delta) => {
    const { width } = (node as HTMLElement).style
    return width ? delta.compose(new Delta().retain(delta.length(), { width })) : delta
  })
  quill.clipboard.addMatcher('li', (node, delta) => delta.compose(new Delta().retain(delta.length(), itemFormats(node as HTMLElement))))
  let parts: string[] = []
  quill.clipboard.addMatcher(Kept.tagName, ({ textContent }, delta) => {
    const kept = parts[Number(textContent)]
    return kept === undefined ? delta : new Delta().insert({ kept })
  })
  const place = () => quill.getSelection(true).index

  const partHtml = (node: Element) => {
    const part = Quill.find(node) as Parchment.Blot
    if (part instanceof Kept) return part.html()
    // Quill writes every space as `&nbsp;`, which would keep lines from breaking. Of several spaces in a row, only the last one becomes a normal one.
    const text = quill.getSemanticHTML(quill.getIndex(part), part.length()).replace(/&nbsp;(?!&nbsp;)/g, ' ')
    // An empty paragraph has no height without a line break.
    return node.innerHTML === '<br>' ? text.replace('></', '><br></') : text
  }
  /** For a single list item, Quill returns nested lists, one for each level of indentation. Only the innermost item has the content. */
  const itemHtml = (node: Element) => {
    const page = document.createElement('template')
    page.innerHTML = partHtml(node)
    return [...page.content.querySelectorAll('li')].pop()?.innerHTML ?? ''
  }
  const html = () => quill.getLength() > 1 ? [...quill.root.children].map((node) => node.localName === 'ol' ? listHtml(node, itemHtml) : partHtml(node)).join('') : ''

  quill.on('text-change', (_delta, _before, source) => {
    if (source === 'user') onInput(html())
  })
  quill.on('editor-change', () => {
    const range = quill.getSelection()
    if (range) onStatusChange(quill.getFormat(range))
  })
  quill.root.addEventListener('click', ({ target }) => {
    const image = target instanceof HTMLImageElement && Quill.find(target)
    if (!image || image instanceof Quill) return
    const index = quill.getIndex(image)
    onImageTap({
      width: (text) => void quill.formatText(index, 1, { width: text, height: false }, 'user'),
      remove: () => void quill.deleteText(index, 1, 'user'),
    })
  })

  const insert = (name: string, value: unknown) => {
    const index = place()
    const before = quill.getLength()
    quill.insertEmbed(index, name, value, 'user')
    // A divider inside a line also adds a line break.
    quill.setSelection(index + quill.getLength() - before, 'user')
  }
  return {
    setContents(text: DocumentFragment) {
      const page = document.createElement('div')
      page.append(text)
      parts = takeOut(page)
      // Quill drops the wide spaces with which Chinese paragraphs begin, so they are replaced by another character meanwhile.
      const delta = quill.clipboard.convert({ html: page.innerHTML.replaceAll('\u3000', '\uE000') })
      quill.setContents(JSON.parse(JSON.stringify(delta).replaceAll('\uE000', '\u3000')), 'silent')
      // If the text ends with content that can't be edited, adds an empty line: browsers can't place the cursor behind such content.
      if (quill.scroll.children.tail instanceof BlockEmbed) quill.insertText(quill.getLength(), '\n', 'silent')
      quill.history.clear()
    },
    /** Sets a format, or removes it when it already has this value. */
    format(name: string, value: FormatValue) {
      quill.focus()
      quill.format(name, quill.getFormat()[name] === value ? false : value, 'user')
    },
    removeFormat() {
      const { index, length } = quill.getSelection(true)
      quill.removeFormat(index, length, 'user')
    },
    undo: () => quill.history.undo(),
    redo: () => quill.history.redo(),
    insertDivider: () => insert('divider', true),
    insertText(text: string) {
      const index = place()
      quill.insertText(index, text, 'user')
      quill.setSelection(index + text.length, 'user')
    },
    insertImage(url: string, alt: string) {
      const index = place()
      insert('image', url)
      quill.formatText(index, 1, 'alt', alt, 'user')
    },
    clear: () => void quill.setText('', 'user'),
  }
}

import { diyStyle_var } from '@/diyStyle'
import { weBtoa } from '@/utils/base'

// Most shapes are from the Solar icon set by 480 Design, CC BY 4.0: see `public/static/licences.txt`.
const files = import.meta.glob<string>('./*.svg', { query: '?raw', import: 'default', eager: true })

/** The app's icons by name. Their shapes take the colour of the svg element. */
const svg_list = Object.fromEntries(Object.entries(files).map(([path, markup]) => [path.slice(2, -4), markup.trim()]))

const drawn = new Map<string, string>()

/** Data URL of an SVG icon in a colour, which can be a theme variable. Undefined if `markup` isn't an SVG. */
export const drawIcon = (markup: string | undefined, color = ''): string | undefined => {
  if (!markup?.includes('<svg ')) return undefined
  const fill = color.replace(/^var\((--\w+)\)$/, (_, name) => diyStyle_var.value[name] ?? '')
  const key = `${fill} ${markup}`
  if (!drawn.has(key)) drawn.set(key, `data:image/svg+xml;base64,${weBtoa(fill ? markup.replace('<svg ', () => `<svg fill="${fill}" `) : markup)}`)
  return drawn.get(key)
}

/** Data URL of one of the app's icons, by its name. */
export const iconOf = (type: string, color = '') => drawIcon(svg_list[type], color)

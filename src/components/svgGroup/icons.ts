import { diyStyle_var } from '@/diyStyle'
import { weBtoa } from '@/utils/base'

// Most shapes are from the Solar icon set by 480 Design, CC BY 4.0: see `public/static/licences.txt`.
const files = import.meta.glob<string>('./*.svg', { query: '?raw', import: 'default', eager: true })

/** The app's icons by name. Their shapes take the colour of the svg element. */
const svg_list = Object.fromEntries(Object.entries(files).map(([path, markup]) => [path.slice(2, -4), markup.trim()]))

const drawn = new Map<string, string>()

/** The picture address of an icon's markup in a colour, a theme variable included; nothing for what is no icon. */
export const drawIcon = (markup: string | undefined, color = ''): string | undefined => {
  if (!markup?.includes('<svg ')) return undefined
  const fill = color.replace(/^var\((--\w+)\)$/, (_, name) => diyStyle_var.value[name] ?? '')
  const key = `${fill} ${markup}`
  if (!drawn.has(key)) drawn.set(key, `data:image/svg+xml;base64,${weBtoa(fill ? markup.replace('<svg ', () => `<svg fill="${fill}" `) : markup)}`)
  return drawn.get(key)
}

/** The same for one of the app's icons. */
export const iconOf = (type: string, color = '') => drawIcon(svg_list[type], color)

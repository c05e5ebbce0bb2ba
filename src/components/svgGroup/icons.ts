import { diyStyle_var } from '@/diyStyle'
import { weBtoa } from '@/utils/base'

// Most shapes are from the Solar icon set by 480 Design, CC BY 4.0.
const files = import.meta.glob<string>('./*.svg', { query: '?raw', import: 'default', eager: true })

/** The app's icons by name. Their shapes take the colour of the svg element. */
const svg_list = Object.fromEntries(Object.entries(files).map(([path, markup]) => [path.slice(2, -4), markup.trim()]))

const drawn = new Map<string, string>()

/** The icon's picture address in a colour, a theme variable included; nothing for a name that the table lacks. */
export const iconOf = (type: string, color = ''): string | undefined => {
  const markup = svg_list[type]
  if (!markup?.includes('<svg ')) return undefined
  const fill = color.replace(/^var\((--\w+)\)$/, (_, name) => diyStyle_var.value[name] ?? '')
  const key = `${type} ${fill}`
  if (!drawn.has(key)) drawn.set(key, `data:image/svg+xml;base64,${weBtoa(fill ? markup.replace('<svg ', () => `<svg fill="${fill}" `) : markup)}`)
  return drawn.get(key)
}

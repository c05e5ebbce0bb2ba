/** Functions for drawing. A drawing is SVG code for a box of 32 × 32, unless the function gets a size. */
export interface Picture { type: string, body: string | Buffer }

export const svg = (width: number, height: number, body: string, more = ''): Picture => ({
  type: 'image/svg+xml',
  body: `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"${more}>${body}</svg>`,
})

/** Stretches the picture to its box. */
export const stretched = ' preserveAspectRatio="none"'
/** Fills the box and keeps the proportions, cutting off the edges. */
export const cropped = ' preserveAspectRatio="xMidYMid slice"'
/** Like `cropped`, but never cuts off the top. */
export const croppedBelow = ' preserveAspectRatio="xMidYMin slice"'

const escape = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Looks up a name from a URL. Returns undefined for inherited properties such as `constructor`. */
export const own = <Value>(record: Record<string, Value>, name: string): Value | undefined => Object.hasOwn(record, name) ? record[name] : undefined

/** Computes a number from a text, always the same for the same text, to choose from a list. */
export const hash = (text: string) => [...text].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) >>> 0, 7)

export type Rgb = [number, number, number]
export const rgbOf = (colour: string): Rgb => {
  const digits = colour.length === 4 ? [...colour.slice(1)].map((digit) => digit + digit).join('') : colour.slice(1)
  return [0, 2, 4].map((at) => parseInt(digits.slice(at, at + 2), 16)) as Rgb
}
export const hex = (rgb: number[]) => `#${rgb.map((part) => Math.round(Math.min(255, Math.max(0, part))).toString(16).padStart(2, '0')).join('')}`

/** Mixes two colours. `share` is the second colour's part, 0 to 1. */
export const mix = (colour: string, other: string, share: number) => {
  const aim = rgbOf(other)
  return hex(rgbOf(colour).map((part, index) => part + (aim[index] - part) * share))
}
export const light = (colour: string, share: number) => mix(colour, '#ffffff', share)
export const dark = (colour: string, share: number) => mix(colour, '#1b1f2a', share)

/** Makes a colour more saturated. */
export const vivid = (colour: string) => {
  const rgb = rgbOf(colour)
  const grey = (rgb[0] + rgb[1] + rgb[2]) / 3
  return hex(rgb.map((part) => (grey + (part - grey) * 1.7) * 0.93))
}

const fillOf = (fill: string) => ` fill="${fill}"`
export const rect = (x: number, y: number, width: number, height: number, fill: string, round = 0, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}"${fillOf(fill)} ${more}/>`
export const circle = (x: number, y: number, radius: number, fill: string, more = '') => `<circle cx="${x}" cy="${y}" r="${radius}"${fillOf(fill)} ${more}/>`
export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, more = '') => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}"${fillOf(fill)} ${more}/>`
export const path = (d: string, fill: string, more = '') => `<path d="${d}"${fillOf(fill)} ${more}/>`
export const line = (d: string, colour: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
export const group = (body: string, more: string) => `<g ${more}>${body}</g>`

export const sparkle = (x: number, y: number, size: number, colour = '#ffffff') => path('M0-10C1-2 2-1 10 0 2 1 1 2 0 10-1 2-2 1-10 0-2-1-1-2 0-10z', colour, `opacity=".9" transform="translate(${x} ${y}) scale(${size / 10})"`)

/** Places a drawing with its centre at a point. `box` is the size in which it was drawn. */
export const put = (body: string, x: number, y: number, size: number, angle = 0, box = 32) =>
  group(body, `transform="translate(${x} ${y})${angle ? ` rotate(${angle})` : ''} scale(${+(size / box).toFixed(4)}) translate(${-box / 2} ${-box / 2})"`)

const font = 'font-family="PingFang SC,Noto Sans CJK SC,Noto Sans SC,Microsoft YaHei,sans-serif"'
export const text = (words: string, x: number, y: number, size: number, fill: string, more = 'font-weight="600" text-anchor="middle"') =>
  `<text x="${x}" y="${y}" font-size="${size}"${fillOf(fill)} ${font} ${more}>${escape(words)}</text>`

/** SVG definition of a gradient; shapes use it by its `id`. `across` runs from corner to corner. */
export const gradient = (id: string, colours: string[], to: 'down' | 'across' | 'right' = 'down') => {
  const [x2, y2] = { down: [0, 1], across: [1, 1], right: [1, 0] }[to]
  const stops = colours.map((colour, index) => {
    const [tone, opacity] = colour.split('/')
    return `<stop offset="${+(index / (colours.length - 1)).toFixed(3)}" stop-color="${tone}"${opacity ? ` stop-opacity="${opacity}"` : ''}/>`
  }).join('')
  return `<linearGradient id="${id}" x1="0" y1="0" x2="${x2}" y2="${y2}">${stops}</linearGradient>`
}
export const glow = (id: string, colour: string, opacity = 1) =>
  `<radialGradient id="${id}"><stop stop-color="${colour}" stop-opacity="${opacity}"/><stop offset=".45" stop-color="${colour}" stop-opacity="${opacity * 0.55}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`

import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { products } from './products'
import { dark, hex, light, rgbOf, type Rgb } from './shapes'

type Icons = Record<string, { body: string } | undefined>
const sets: Record<string, Icons> = {}
const load = (name: string): Icons => {
  const file = createRequire(import.meta.url).resolve(`@iconify-json/${name}/icons.json`)
  return (JSON.parse(readFileSync(file, 'utf8')) as { icons: Icons }).icons
}
const bodyOf = (set: string, name: string) => {
  const body = (sets[set] ??= load(set))[name]?.body
  if (!body) throw new Error(`There is no icon ${name} in ${set}`)
  return body
}

/** A one-colour icon in a box of 24 × 24, from the icon set Solar, or from Tabler if the name begins with `t:`. */
export const icon = (name: string, colour: string) => {
  const body = name.startsWith('t:') ? bodyOf('tabler', name.slice(2)) : bodyOf('solar', name)
  return body.replaceAll('currentColor', colour)
}

/** Replaces a shade of `from` by the same shade of `to`. Colours that aren't similar to `from` stay unchanged. */
const dye = (tone: Rgb, from: Rgb, to: Rgb): Rgb => {
  const apart = Math.hypot(...tone.map((part, index) => part - from[index]))
  return apart > 150 ? tone : tone.map((part, index) => to[index] + (part - from[index]) * 0.7) as Rgb
}

/** A coloured drawing in a box of 32 × 32, lit softly from the upper left. `colour` replaces its main colour. */
export const thing = (name: string, colour?: string) => {
  const drawing = products[name] ?? bodyOf('fluent-emoji-flat', name)
  const mark = colour?.slice(1) ?? ''
  const tones = new Map<string, string>()
  let base: Rgb | undefined
  const body = drawing.replace(/fill="(#[\da-f]{3,6})"/gi, (_, own: string) => {
    const tone = rgbOf(own)
    base ??= tone
    const id = `l${mark}${hex(tone).slice(1)}`
    tones.set(id, hex(colour ? dye(tone, base, rgbOf(colour)) : tone))
    return `fill="url(#${id})"`
  })
  const lights = [...tones].map(([id, tone]) =>
    `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="8" y1="2" x2="24" y2="31"><stop stop-color="${light(tone, 0.28)}"/><stop offset=".5" stop-color="${tone}"/><stop offset="1" stop-color="${dark(tone, 0.2)}"/></linearGradient>`)
  return `<defs>${lights.join('')}</defs>${body}`
}

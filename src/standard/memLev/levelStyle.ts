import { computed } from 'vue'
import { diyStyle_var, set16ToRgb } from '@/diyStyle'

/** CSS variables for pages with member levels: shades of the theme's main colour. */
const levelStyle = (main = '', price = '') => {
  const shade = (alpha: number) => set16ToRgb(main, alpha)
  const fade = (from: number, to: number) => `linear-gradient(90deg,${shade(from)},${shade(to)})`
  const variables = {
    '--level_fade_btn': fade(0.65, 0.85),
    '--level_line': shade(0.7),
    '--level_halo': shade(0.08),
    '--level_halo_2': shade(0.06),
    '--level_bg': fade(0.6, 0.8),
    '--level_circle_shadow': shade(0.26),
    '--color_main': shade(1),
    '--color_price': price,
  }
  return Object.entries(variables).map(([name, value]) => `${name}:${value};`).join('')
}

/** CSS variables for the root element of pages with member levels. */
export const mix_level_style = computed(() => levelStyle(diyStyle_var.value['--color_main'], diyStyle_var.value['--color_price']))

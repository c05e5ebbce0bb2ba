import { computed } from 'vue'
import { diyStyle_var, set16ToRgb } from '@/diyStyle'

/** CSS variables for pages with member levels: shades of the theme's main colour. */
const levelStyle = (main = '', price = '') => {
  const shade = (alpha: number) => set16ToRgb(main, alpha)
  const fade = (from: number, to: number, ...between: string[]) =>
    `linear-gradient(90deg,${[`${shade(from)} 0%`, ...between, `${shade(to)} 100%`].join()})`
  const variables = {
    '--level_fade_btn': fade(0.65, 0.85, `${shade(0.65)} 0%`),
    '--level_line': shade(0.7),
    '--level_halo': shade(0.08),
    '--level_halo_2': shade(0.06),
    '--level_bg': fade(0.6, 0.8),
    '--level_border': shade(0.7),
    '--level_circle': shade(0.99),
    '--level_circle_shadow': shade(0.26),
    '--level_eq_dot': shade(0.8),
    '--level_eq_dot_halo': shade(0.6),
    '--color_main': shade(1),
    '--color_price': price,
  }
  return Object.entries(variables).map(([name, value]) => `${name}:${value};`).join('')
}

/** For the root element of pages with member levels. */
export const mix_level_style = computed(() => levelStyle(diyStyle_var.value['--color_main'], diyStyle_var.value['--color_price']))

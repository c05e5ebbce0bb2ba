import { decoIndex, getSettings } from '@/api/system'
import { currentRoute, platform } from '@/shell'
import { useStore } from '@/store'
import { useLocation } from '@/store/location'
import { normalizeO2oLocation } from '@/utils/o2oCapacity'

/** 1 the mall's home, 2 the same-city home. */
export type Home = 1 | 2

/** The decoration of a home; that of the same-city home belongs to the place of delivery. */
export const askDecoration = (home: Home) => decoIndex({
  os: platform === 'ios' ? 'ios' : 'android',
  ...home === 2 && { type: 'o2o_home', ...normalizeO2oLocation(useLocation().area_variant) },
})

export const askSettings = () =>
  getSettings('o2o_is_enable', 'o2o_mobile_homepage_display', 'o2o_mobile_homepage_default_display', 'o2o_mobile_homepage_display_name')

const ask = () => {
  const home = useStore().homeShopType
  const place = useLocation().area_variant
  const calls = { settings: askSettings(), decoration: askDecoration(home) }
  // Whoever takes them hears of their failure.
  Object.values(calls).forEach((call) => call.catch(() => {}))
  return { home, place, ...calls }
}

let early: ReturnType<typeof ask> | undefined

/** Asks for what the home needs while its page is still being loaded. The home that was open last is the likeliest. */
export const beginHome = () => {
  if (currentRoute()?.path === '/pages/index/index') early = ask()
}

/** The calls that are under way, for the first home alone. */
export const takeHomeStart = () => {
  const taken = early
  early = undefined
  return taken
}

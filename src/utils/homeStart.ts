import { ShopType } from '@/api/codes/goods'
import { decoIndex, getSettings } from '@/api/system'
import { currentRoute, platform } from '@/shell'
import { useStore } from '@/store'
import { useLocation } from '@/store/location'
import { normalizeO2oLocation } from '@/utils/o2oCapacity'

const readDecoration = (home: ShopType) => decoIndex({
  os: platform === 'ios' ? 'ios' : 'android',
  ...home === ShopType.SameCity && { type: 'o2o_home', ...normalizeO2oLocation(useLocation().area_variant) },
})
const readSettings = () =>
  getSettings('o2o_is_enable', 'o2o_mobile_homepage_display', 'o2o_mobile_homepage_default_display', 'o2o_mobile_homepage_display_name')

/** Requests that were sent at the app's start. Each response is used once. */
const early: { settings?: ReturnType<typeof readSettings>, decoration?: { home: ShopType, place: unknown, answer: ReturnType<typeof readDecoration> } } = {}

/** Requests the home page's data while the page itself is still loading, for the kind of home that was open last. */
export const beginHome = () => {
  if (currentRoute()?.path !== '/pages/index/index') return
  const home = useStore().homeShopType
  early.settings = readSettings()
  early.decoration = { home, place: useLocation().area_variant, answer: readDecoration(home) }
  // Errors are handled where the responses are used.
  for (const call of [early.settings, early.decoration.answer]) call.catch(() => {})
}

export const askSettings = () => {
  const { settings } = early
  delete early.settings
  return settings ?? readSettings()
}

/** The decoration of a home page. For the same-city home it depends on the place of delivery. */
export const askDecoration = (home: ShopType) => {
  const { decoration } = early
  delete early.decoration
  const isMeant = decoration?.home === home && (home === ShopType.Ordinary || decoration.place === useLocation().area_variant)
  return isMeant ? decoration.answer : readDecoration(home)
}

import type { CartScene } from '@/api/business'

export interface CartTab { scene: CartScene, title: string }

const ordinary: CartTab = { scene: 'normal', title: '购物车' }

/**
 * Tabs of the cart page, read from the mall's settings. `isOn`: "1" if the mall has same-city stores. `display`: the carts to show,
 * such as "1,2" (1 ordinary, 2 same-city). `start`: the cart that shows first. `name`: title of the same-city cart.
 */
export const readCartTabs = ([isOn, display = '', start, name]: string[], isPushed: boolean) => {
  const isSameCityOn = Number(isOn) === 1
  const sameCity: CartTab = { scene: 'o2o', title: name || '小时达购物车' }
  const list = display.split(',')
  const tabs = [...list.includes('1') ? [ordinary] : [], ...list.includes('2') && isSameCityOn ? [sameCity] : []]
  const scene: CartScene = isSameCityOn && display.includes('2') && Number(start) === 2 ? 'o2o' : 'normal'
  if (tabs.length) return { tabs, scene }
  // If the settings allow no cart, the ordinary cart shows. If they list only the same-city cart, the tab has that cart's title, unless `isPushed` is set.
  return { tabs: [display === '2' && !isPushed ? { ...ordinary, title: sameCity.title } : ordinary], scene }
}

import type { CartScene } from '@/api/business'

export interface CartTab { scene: CartScene, title: string }

const ordinary: CartTab = { scene: 'normal', title: '购物车' }

/**
 * Tabs of the cart page, from the mall's settings: whether same-city stores are on, the list of carts ("1" ordinary, "2"
 * same-city), the initial cart, and the name of the same-city one.
 */
export const readCartTabs = ([isOn, display = '', start, name]: string[], isPushed: boolean) => {
  const isSameCityOn = Number(isOn) === 1
  const sameCity: CartTab = { scene: 'o2o', title: name || '小时达购物车' }
  const list = display.split(',')
  const tabs = [...list.includes('1') ? [ordinary] : [], ...list.includes('2') && isSameCityOn ? [sameCity] : []]
  const scene: CartScene = isSameCityOn && display.includes('2') && Number(start) === 2 ? 'o2o' : 'normal'
  if (tabs.length) return { tabs, scene }
  // Without any cart that is switched on, the ordinary cart shows. The settings may still list the same-city cart, whose title is then used.
  return { tabs: [display === '2' && !isPushed ? { ...ordinary, title: sameCity.title } : ordinary], scene }
}

import { expect, test } from 'vitest'
import type { OrderListDisplay } from '@/api/business'
import type { ShopType } from '@/api/goods'
import { shopTypesOf, tabIndex, tabsOf } from './tabs'

test.each<[OrderListDisplay | undefined, string]>([
  [undefined, '购物 小时达, switch, first 1'],
  [{ display: '2' }, '小时达, first 2'],
  [{ display: ' 2 , 1', shoppingName: '商城', o2oName: '附近' }, '商城 附近, switch, first 1'],
  [{ display: '3' }, '购物 小时达, switch, first 1'],
  [{ display: '1', defaultShopType: 2 }, '购物, first 1'],
  [{ defaultDisplay: 2 }, '购物 小时达, switch, first 2'],
  [{ showSwitch: '0' }, '购物 小时达, first 1'],
  [{ showSwitch: 'true' }, '购物 小时达, switch, first 1'],
])('the setting %j shows %s', (setting, shown) => {
  const { options, isSwitchShown, first } = shopTypesOf(setting)
  expect(`${options.map(({ label }) => label).join(' ')}${isSwitchShown ? ', switch' : ''}, first ${first}`).toBe(shown)
})

test.each<[ShopType, string | undefined, string]>([
  [1, '5', '待评价'],
  [2, '6', '待接单'],
  [1, '6', '全部'],
  [1, 'abc', '全部'],
  [1, undefined, '全部'],
])('with shop type %i the state %s opens %s', (shopType, state, label) => {
  expect(tabsOf(shopType)[tabIndex(shopType, state)]!.label).toBe(label)
})

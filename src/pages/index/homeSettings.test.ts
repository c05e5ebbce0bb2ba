import { expect, test } from 'vitest'
import { readHomeSettings } from './homeSettings'

test.each<[values: string[], home: number, hasSwitch: boolean, title: string]>([
  [['1', '2', '1', ''], 2, false, '小时达'],
  [['1', '1,2', '2', '闪送'], 2, true, '闪送'],
  [['1', '2,1', '', ''], 2, true, '小时达'],
  [['1', '1,2', 'both', ''], 1, true, '小时达'],
  [['1', '', '2', ''], 1, false, '小时达'],
  [['0', '1,2', '2', ''], 1, false, '小时达'],
])('the settings %j open home page %i', (values, homeTopIndex, homeTabType, o2oTitle) => {
  expect(readHomeSettings(values)).toEqual({ homeTopIndex, homeTabType, o2oTitle })
})

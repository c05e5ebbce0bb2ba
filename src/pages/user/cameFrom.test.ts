import { expect, it } from 'vitest'
import { cameFrom, sceneOf } from './cameFrom'

const scene = encodeURIComponent('storeId=12&shopType=2')
it.each([
  [{ scene }, '12', '2'],
  [{ scene: encodeURIComponent(scene) }, '12', '2'],
  [{ scene: sceneOf({ storeId: '12', shopType: '' }) }, '12', ''],
  [{ vid: '7', storeType: 'o2o', scene }, '7', 'o2o'],
  [{ storeId: encodeURIComponent('a=1&vid=35') }, '35', ''],
  [{}, '', ''],
])('reads the store from %o', (query, storeId, shopType) => {
  expect(cameFrom(query)).toEqual({ storeId, shopType })
})

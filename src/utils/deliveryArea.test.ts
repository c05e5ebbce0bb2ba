import { expect, it } from 'vitest'
import { areaOfAddress, areaOfPlace, areaOfPoi } from './deliveryArea'
import { normalizeO2oLocation } from './o2oCapacity'

const address = {
  addressId: 3, memberName: '林晓', telMobile: '138', addressAll: '武林广场', detailAddress: '3 幢', provinceCode: '330000',
  cityCode: '330100000000', districtCode: '330105000000', latitude: 30.2, longitude: 120.1,
}
const poi = { id: 'p', name: '人民广场', address: '文三路', location: '120.1,30.2' }

it('converts each kind of chosen place into the server\'s format', () => {
  const district = { latitude: 30.2, longitude: 120.1, adcode: '330105', districtCode: '330105' }
  expect(normalizeO2oLocation(areaOfAddress(address))).toEqual(district)
  expect(normalizeO2oLocation(areaOfPlace({ name: '', address: '', latitude: 30.2, longitude: 120.1 }, '330105'))).toEqual(district)
  expect(areaOfPlace({ name: '', address: '', latitude: 30.2, longitude: 120.1 }, undefined)).not.toHaveProperty('adcode')
  expect(areaOfPoi({ ...poi, regionCode: '330105' })).toMatchObject({ way: 'poi', name: '人民广场', latitude: '30.2', longitude: '120.1', adcode: '330105' })
  expect(areaOfPoi(poi)).not.toHaveProperty('districtCode')
})

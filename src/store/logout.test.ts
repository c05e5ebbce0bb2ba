import { expect, it } from 'vitest'
import { storage } from '@/shell'
import { useStore } from '.'
import { useLocation } from './location'

it('deletes the member\'s data, but keeps the phone\'s location and cart', () => {
  const store = useStore()
  const location = useLocation()
  store.login({ memberId: 1, access_token: 'a', refresh_token: 'r' })
  location.setLocationVar({ latitude: 30.2, longitude: 120.1, cityName: '杭州市' })
  location.setAreaVar({ way: 'address', latitude: 30.3, longitude: 120.2, addressAll: '武林广场3幢', mobile: '13800000001' })
  storage.set('invoice_info', { invoiceId: 7 })
  storage.set('o2o_cart_list', { storeCartGroupList: [] })

  store.logout()
  expect([store.hasLogin, store.isMember]).toEqual([false, false])
  expect(Object.keys(localStorage).sort()).toEqual(['area_variant', 'location_variant', 'o2o_cart_list'])
  expect(location.areaGetter).toEqual({ way: 'locate', latitude: 30.2, longitude: 120.1, cityName: '杭州市' })
})

it('deletes a member\'s data once another member logs in without a logout', () => {
  const store = useStore()
  const login = (memberId: number | string) => store.login({ memberId, access_token: 'a', refresh_token: 'r' })
  login(1)
  storage.set('his_keyword', '生日礼物')
  login('1')
  expect(storage.get('his_keyword')).toBe('生日礼物')
  login(2)
  expect(storage.get('his_keyword')).toBeUndefined()
  expect(store.memberId).toBe(2)
})

it.each([
  ['the same member', 1, undefined, 'address'],
  ['another member', 2, undefined, 'locate'],
  ['the same member, after choosing another place as a guest', 1, 'poi', 'poi'],
] as const)('shops for the right delivery place after the next login by %s', (_, memberId, chosen, way) => {
  const store = useStore()
  const location = useLocation()
  const login = (id: number) => store.login({ memberId: id, access_token: 'a', refresh_token: 'r' })
  login(1)
  location.setLocationVar({ latitude: 30.2, longitude: 120.1 })
  location.setAreaVar({ way: 'address', latitude: 30.3, longitude: 120.2, addressId: 3 })
  store.logout()
  if (chosen) location.setAreaVar({ way: chosen, latitude: 30.4, longitude: 120.3 })
  login(memberId)
  expect(location.areaGetter.way).toBe(way)
})

it.each([[7, true], ['7', true], [0, false], ['0', false], ['', false], [undefined, false]])('a member with the store ID %o is a seller: %s', (storeId, isSeller) => {
  useStore().saveUser({ memberId: 1, storeId })
  expect(useStore().isSeller).toBe(isSeller)
})

import { beforeEach, expect, it, vi } from 'vitest'
import { phone, storage, type PhoneError } from '@/shell'
import { globalData } from '@/store/globalData'
import { setLocator, useLocation } from '@/store/location'

const mocks = vi.hoisted(() => ({ getSettings: vi.fn(), addressAt: vi.fn() }))
vi.mock('@/api/system', () => ({ getSettings: mocks.getSettings }))
vi.mock('@/api/map', async (load) => ({ ...await load<object>(), addressAt: mocks.addressAt }))

const { initCityInfo } = await import('./location')

const address = { adcode: '330106', province: '浙江省', city: '杭州市', district: '西湖区', building: { name: [] }, neighborhood: { name: '文鼎苑' } }
const found = (more = {}) => ({ regeocode: { addressComponent: { ...address, ...more }, formatted_address: '浙江省杭州市西湖区文三路1号' } })

const position = vi.fn(async () => ({ longitude: 120.155, latitude: 30.274 }))

beforeEach(() => {
  globalData.locate_setting = false
  globalData.locationInfo = undefined
  mocks.getSettings.mockReset().mockResolvedValue({ state: 200, data: ['0'] })
  mocks.addressAt.mockReset().mockResolvedValue(found())
  position.mockClear()
  phone.position = position
  setLocator(initCityInfo)
})

it('requests the phone\'s position once, and again only if the caller asks for a new one', async () => {
  const location = useLocation()
  expect(await Promise.all([location.getLocation(), location.getLocation()])).toEqual([1, 1])
  expect(await location.getLocation({ wrapperFn: (area) => ({ ...area, way: 'locate' }) })).toBe(1)
  expect(position).toHaveBeenCalledOnce()
  // The map uses other coordinates than the phone.
  expect(mocks.addressAt).toHaveBeenCalledWith({ longitude: expect.closeTo(120.1597, 4) as number, latitude: expect.closeTo(30.2717, 4) as number })
  expect(location.areaGetter).toMatchObject({ way: 'locate', cityName: '杭州市', longitude: '120.155', latitude: '30.274', districtCode: '330106' })
  expect(storage.get('area_variant')).toEqual(location.areaGetter)
  expect(location.statusGetter).toMatchObject({ stage: 'success', pending: false, value: 1 })

  await location.getLocation({ isRestore: true })
  expect(position).toHaveBeenCalledTimes(2)
})

it.each([['address', 1], ['locate', '30.274'], [undefined, '30.274']] as const)('if a place of the kind "%s" is set during the search, uses the latitude %s', async (way, latitude) => {
  const location = useLocation()
  const locating = location.getLocation()
  location.setAreaVar({ way, latitude: 1, longitude: 1 })
  expect(await locating).toBe(1)
  expect(location.areaGetter.latitude).toBe(latitude)
})

const refuse = (error: PhoneError) => () => void position.mockRejectedValueOnce(error)

it.each([
  ['review_disabled', 'skipped', 0, () => mocks.getSettings.mockResolvedValue({ state: 200, data: ['1'] })],
  ['setting_failed', 'failed', 0, () => mocks.getSettings.mockRejectedValue(new Error('request:fail'))],
  ['permission_denied', 'failed', 1, refuse({ code: 1, message: 'User denied Geolocation' })],
  ['location_failed', 'failed', 1, refuse({ code: 3, message: 'Timeout expired' })],
  ['location_failed', 'failed', 1, () => mocks.addressAt.mockRejectedValue(new Error('request:fail'))],
])('reports "%s" with the stage "%s" if no position is found, and keeps the chosen place', async (reason, stage, asked, trouble) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const location = useLocation()
  location.setAreaVar({ way: 'address', addressId: 7 })
  trouble()
  expect(await location.getLocation()).toBe(0)
  expect(location.statusGetter).toEqual({ stage, pending: false, value: 0, attempted: stage === 'failed', reason })
  expect(location.areaGetter).toEqual({ way: 'address', addressId: 7 })
  expect(position).toHaveBeenCalledTimes(asked)
})

it('names a city that is also a province', async () => {
  mocks.addressAt.mockResolvedValue(found({ province: '北京市', city: [] }))
  expect(await initCityInfo()).toMatchObject({ state: 200, cityName: '北京市' })
  expect(storage.get('location')).toMatchObject({ provinceName: '北京' })
})

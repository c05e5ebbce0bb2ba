import { beforeEach, expect, test, vi } from 'vitest'
import { matchCapacity } from '@/api/business'
import { matchO2oCapacity, normalizeCapacityCityList, normalizeO2oLocation } from './o2oCapacity'

vi.mock('@/api/business', () => ({ matchCapacity: vi.fn() }))
beforeEach(() => void vi.mocked(matchCapacity).mockReset())

test('returns only the open cities, sorted, with the names of their areas', () => {
  const cities = normalizeCapacityCityList([
    { cityName: '宁波', sort: 2, areaList: [] },
    { state: 0, cityName: '上海' },
    null,
    { name: '市', districtList: [{ districtName: '西区', sort: '2', cityName: '温州' }, { name: '东区', cityName: '杭州', cityCode: '330100' }] },
    { name: '嘉兴', sort: 1, state: 1, children: 'none' },
  ])
  expect(cities.map(({ cityName, cityCode, areaNameText }) => [cityName, cityCode, areaNameText])).toEqual([
    ['杭州', '330100', '东区、西区'], ['嘉兴', '', ''], ['宁波', '', ''],
  ])
  expect(normalizeCapacityCityList({ list: [] })).toEqual([])
})

test.each([
  [{ location: '100.50, 20.25', adcode: '330106000000' }, { latitude: '20.25', longitude: '100.50', districtCode: '330106', adcode: '330106' }],
  [{ lat: 30, lng: 120, adCode: 330106000000 }, { latitude: 30, longitude: 120, districtCode: '330106', adcode: '330106' }],
  [{ latitude: 30, lon: 120, adcode: '33010', areaCode: '330106' }, { latitude: 30, longitude: 120, districtCode: '330106' }],
  // An invalid `districtCode` isn't replaced by the `adcode`.
  [{ latitude: 30, longitude: 120, adcode: '330106', districtCode: '3301060000001' }, { latitude: 30, longitude: 120, adcode: '330106' }],
  [{ latitude: 0, longitude: 120 }, null],
  [null, null],
])('reads the location from %j', (record, place) => {
  expect(normalizeO2oLocation(record)).toEqual(place)
})

test.each([
  [{ match: '1' }, true], [true, true], ['1', true], [{ matched: true }, true],
  [{ matched: 2 }, false], [false, false], [0, false], [undefined, false],
])('reads the response %j as %s', async (data, matched) => {
  vi.mocked(matchCapacity).mockResolvedValue({ state: 200, msg: '', data })
  expect((await matchO2oCapacity({ latitude: 30, longitude: 120 })).matched).toBe(matched)
})

test('reads a refusal as no match, and sends no request without coordinates', async () => {
  vi.mocked(matchCapacity).mockResolvedValue({ state: 255, msg: '未开通', data: true })
  expect(await matchO2oCapacity({ latitude: 30, longitude: 120 })).toMatchObject({ matched: false, state: 255, msg: '未开通' })
  expect(await matchO2oCapacity({})).toEqual({ state: 255, matched: false, location: null })
  expect(matchCapacity).toHaveBeenCalledOnce()
})

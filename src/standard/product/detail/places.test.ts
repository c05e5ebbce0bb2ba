import { beforeEach, expect, it, vi } from 'vitest'
import { addressAt } from '@/api/map'
import { fitsOneLine, toAddress, toArea, toPlace } from './places'

vi.mock('@/api/map', async (original) => ({ ...await original<object>(), addressAt: vi.fn() }))

it('uses the city\'s code for an address without a district', () => {
  const address = { addressId: 1, addressAll: '武林广场#@#延安路', detailAddress: '3 幢', districtCode: '0', cityCode: '330100000000' }
  expect(toAddress(address)).toEqual({ curAddress: '武林广场延安路3 幢', sourceId: 1, cityCode: '330100000000' })
})

it.each([
  [{ way: 'address' as const, addressId: 4, addressAll: '甲', subAddress: '乙', detailAddress: '丙', districtCode: '330105000000' }, '甲乙丙', '330105000000'],
  [{ way: 'address' as const, addressAll: '松山湖', districtCode: '0', adcode: '0', cityCode: '441900000000' }, '松山湖', '441900000000'],
  [{ way: 'choose' as const, name: '西湖', address: '龙井路', adcode: '330106' }, '西湖', '330106000000'],
  [{ regionData: { name: '这里', desc: '' } }, '这里', ''],
])('names the place %o', (area, curAddress, cityCode) => {
  expect(toArea(area)).toMatchObject({ curAddress, cityCode })
})

const place = { latitude: 22.5, longitude: 113.9, name: '', address: '科苑路' }
const answer = (adcode: string, name: string | string[] = []) => ({
  status: '1', info: 'OK', regeocode: { addressComponent: { adcode, province: '', city: [], building: { name }, neighborhood: { name: [] } }, formatted_address: [] },
})
beforeEach(() => void vi.mocked(addressAt).mockReset())

it('requests the district of a place from the map service', async () => {
  vi.mocked(addressAt).mockResolvedValueOnce(answer('440305', '大厦')).mockResolvedValueOnce(answer('440305')).mockResolvedValueOnce(answer('4403'))
  expect(await toPlace(place)).toEqual({ curAddress: '大厦', cityCode: '440305000000' })
  expect((await toPlace(place)).curAddress).toBe('科苑路')
  await expect(toPlace(place)).rejects.toThrow('定位地址解析失败')
  await expect(toPlace({ name: '无' })).rejects.toThrow('定位地址解析失败')
})

it.each([['杭州', 5, 10, true], ['杭州市西湖区龙井路八号', 5, 10, false], ['杭州', 10000, 10, false], ['杭州', 5, 10000, false]])('the place %s, the fee %i and the sales %i fit on one line: %s', (text, fee, sales, fits) => {
  expect(fitsOneLine(text, fee, sales)).toBe(fits)
})

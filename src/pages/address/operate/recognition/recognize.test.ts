import { expect, it } from 'vitest'
import { readDoorPlate, splitEstate } from './doorPlate'
import { recognize } from './recognize'
import type { RegionEntry } from './regionTree'

const entry = (value: string, text: string, ...children: RegionEntry[]): RegionEntry => ({ text, value, children })
const tree = [
  entry('330000', '浙江省', entry('330100', '杭州市', entry('330106', '西湖区'), entry('330102', '上城区'))),
  entry('110000', '北京市', entry('110100', '北京市', entry('110105', '朝阳区'))),
  entry('320000', '江苏省', entry('320100', '南京市', entry('320106', '鼓楼区')), entry('320300', '徐州市', entry('320302', '鼓楼区'))),
]

it.each([
  ['阳光小区8号楼808', '阳光小区-8号楼', '808'],
  ['阳光小区12栋3单元12栋3单元501', '阳光小区-12栋', '3单元501'],
  ['，国际大厦 A座 - 12楼1203室', '国际大厦-A座', '12楼1203室'],
  ['万达广场 3楼 - 501室', '万达广场', '3楼501室'],
  ['万达广场B1层', '万达广场', 'B1层'],
  ['幸福里二单元 501', '幸福里', '二单元501'],
  ['万达广场3楼东侧501室', '万达广场3楼东侧', '501室'],
  ['大厦123456室', '大厦1', '23456室'],
  ['阳光小区8栋东门3楼', '阳光小区8栋东门', '3楼'],
])('splits %s into the building and the door', (text, place, door) => {
  expect(readDoorPlate(text)).toEqual({ place, door })
})
it('finds no door in a street number, and separates an estate from the door behind it', () => {
  expect(readDoorPlate('文三路478号')).toBeUndefined()
  expect(splitEstate('文三路城西花园 - 12号东门')).toEqual({ place: '文三路城西花园', door: '12号东门' })
  expect(splitEstate('12栋3单元12栋3单元东')).toEqual({ place: '', door: '12栋3单元东' })
})

const hangzhou = '浙江省杭州市西湖区'
it.each([
  ['an address with a label for each part', '收货人：张三，手机号：138 0000 0000，所在地区：浙江省杭州市西湖区文三路，详细地址：阳光小区8号楼808',
    { addressAll: '文三路阳光小区-8号楼', subAddress: hangzhou, detailAddress: '808', memberName: '张三', telMobile: '13800000000', districtCode: '330106000000' }],
  ['a labelled detail without a door', '所在地区：浙江省杭州市西湖区\n详细地址：文三路478号', { addressAll: '文三路478号', subAddress: hangzhou, detailAddress: '' }],
  ['a labelled detail that repeats the town', '所在地区：浙江省杭州市西湖区双浦镇\n详细地址：双浦镇湖埠村12号', { addressAll: '双浦镇湖埠村12号', subAddress: hangzhou, detailAddress: '' }],
  ['a region within the labelled detail, and a postcode', '收货人：张三 联系电话：13800000000\n收货地址：浙江省杭州市西湖区文三路阳光小区3幢2单元1101室，000000',
    { addressAll: '文三路阳光小区-3幢', subAddress: hangzhou, detailAddress: '2单元1101室' }],
  ['a labelled region alone', '所在地区：浙江省 杭州市 西湖区 文三路阳光小区8号楼808', { addressAll: '文三路阳光小区-8号楼', subAddress: `${hangzhou}文三路阳光小区8号楼808` }],
  ['a name that begins with the word of a label', '收件人：电话亭\n手机号：138-0000-0000 地址：浙江省杭州市西湖区文三路1号', { telMobile: '13800000000', addressAll: hangzhou, detailAddress: '文三路1号' }],
  ['a name at the beginning', '李雷 13912345678 浙江杭州西湖区文三路阳光小区3栋501', { memberName: '李雷', telMobile: '13912345678', addressAll: '文三路阳光小区-3栋', detailAddress: '501' }],
  ['a name at the end', '杭州市上城区解放路18号，韩梅梅，+86 139-1234-5678', { memberName: '韩梅梅', telMobile: '13912345678', addressAll: '浙江省杭州市上城区', detailAddress: '解放路18号' }],
  ['a long name with a dot', '杭州市上城区解放路18号 阿依古丽·买买提 13912345678', { memberName: '阿依古丽·买买提', detailAddress: '解放路18号' }],
  ['a city with the same name as its province', '北京市朝阳区建国路1号', { addressAll: '北京市朝阳区', subAddress: '', detailAddress: '建国路1号' }],
  ['a district name that two cities share, by its city', '徐州鼓楼区中山路2号', { districtCode: '320302000000' }],
])('recognizes %s', (_, text, fields) => {
  expect(recognize(text, tree)).toMatchObject({ ...fields, latitude: '', longitude: '' })
})

it.each(['张三 13800000000', '鼓楼区中山路2号', '杭州市西湖大道1号'])('finds no definite district in "%s"', (text) => {
  expect(() => recognize(text, tree)).toThrow('未识别到完整的省市区信息')
})

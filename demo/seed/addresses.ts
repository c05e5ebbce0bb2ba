import type { Address } from '../records'
import { placeAt } from './stores'

/** Member id, name, phone number, place, details, district, and the position in metres east and north of the city's centre. */
type Row = [number, string, string, string, string, string, [number, number]]

const rows: Row[] = [
  [1, '林晓', '13800000001', '武林广场', '3 幢 502 室', '330105', [300, 200]],
  [1, '林晓（公司）', '0571-88001234', '黄龙时代广场', 'B 座 12 楼，前台', '330106', [-2600, 900]],
  // Too far away for most same-city stores, and in a district to which some goods can't be sent.
  [1, '林爸爸', '13900001111', '青山湖科技城', '6 号楼 101', '330112', [-38000, 2000]],
  // An address without a district.
  [1, '周同学', '13700002222', '义乌国际商贸城', '三区 4 号门', '', [95000, -105000]],
  [3, '苏晴', '13800000003', '湖滨银泰', '2 幢 1801', '330102', [500, -700]],
  [4, '周远', '13800000004', '文三数字生活街区#@#西湖区文三路 398 号', '7 幢 301', '330106', [-2000, 1500]],
  [7, '许知夏', '13800000007', '西溪湿地公寓', '1 幢 1101', '330106', [-5200, 1100]],
  [8, '何川', '13800000008', '滨江星光大道', '5 幢 605', '330108', [3000, -7000]],
  // The maximum number of addresses per member.
  ...Array.from({ length: 20 }, (_, index): Row => [9, `收货人${index + 1}`, '13800000009', `凤起路 ${index * 10 + 1} 号`, `${index + 1} 单元 201`, '330105', [index * 90, 400]]),
]

/** Addresses of the members. Member 2 has none. */
export const seedAddresses = (): Address[] => rows.map(([memberId, memberName, telMobile, addressAll, detailAddress, district, [east, north]], index) => ({
  addressId: index + 1,
  memberId,
  memberName,
  telMobile,
  addressAll,
  subAddress: '',
  detailAddress,
  provinceCode: '330000',
  cityCode: district ? '330100000000' : '330700000000',
  districtCode: district ? `${district}000000` : '0',
  ...placeAt(east, north),
  // Each member's first address is the default.
  isDefault: rows.findIndex((row) => row[0] === memberId) === index ? 1 : 0,
}))

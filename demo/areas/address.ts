import { paged, refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Address } from '../records'
import { delivers } from '../rules/places'
import { seedAddresses } from '../seed/addresses'

declare module '../mall' {
  interface Mall { addresses: Address[] }
}

export const seed = (mall: Mall) => void (mall.addresses = seedAddresses())

const most = 20

const ownOf = ({ mall, member }: Context) => mall.addresses.filter((row) => row.memberId === member.memberId)
const askedFor = (context: Context) =>
  ownOf(context).find((row) => row.addressId === Number(context.data.addressId)) ?? refuse('地址不存在')

/** Whether the store delivers to the address; always true without a store. */
const isInRange = (mall: Mall, address: Pick<Address, 'latitude' | 'longitude'>, storeId?: string | number) => {
  const store = mall.stores.find((row) => row.storeId === Number(storeId))
  return !store || delivers(store, address)
}

const fieldsOf = ({ data, mall }: Context) => {
  const { memberName, telMobile, addressAll, subAddress = '', detailAddress, provinceCode, cityCode, districtCode } = data
  if (!memberName || !telMobile || !addressAll || !detailAddress) refuse('请完善地址信息')
  const place = { latitude: Number(data.latitude), longitude: Number(data.longitude) }
  if (data.confirm !== 'true' && !isInRange(mall, place, data.storeId)) refuse('该地址超出店铺配送范围，是否继续保存？', 267)
  return { memberName, telMobile, addressAll, subAddress, detailAddress, provinceCode, cityCode, districtCode, ...place }
}

/** Setting a default address clears the member's other default. */
const setDefault = (context: Context, address: Address, isDefault: boolean) => {
  if (isDefault) for (const row of ownOf(context)) row.isDefault = 0
  address.isDefault = isDefault ? 1 : 0
}

export const endpoints: Endpoints = {
  'GET v3/member/front/memberAddress/list': (context) => {
    const { mall, data } = context
    return paged(ownOf(context), { pageSize: '50', ...data }, (row) => ({ ...row, deliver: data.storeId ? isInRange(mall, row, data.storeId) : undefined }))
  },
  'GET v3/member/front/memberAddress/detail': askedFor,

  'POST v3/member/front/memberAddress/add': (context) => {
    const { mall, member, data } = context
    if (ownOf(context).length >= most) refuse(`最多可添加${most}个地址`)
    const addressId = Math.max(0, ...mall.addresses.map((row) => row.addressId)) + 1
    const address: Address = { addressId, memberId: member.memberId, ...fieldsOf(context), isDefault: 0 }
    mall.addresses.unshift(address)
    setDefault(context, address, data.isDefault === '1')
    return told('添加成功', addressId)
  },
  'POST v3/member/front/memberAddress/update': (context) => {
    const address = Object.assign(askedFor(context), fieldsOf(context))
    setDefault(context, address, context.data.isDefault === '1')
    return told('修改成功')
  },
  'POST v3/member/front/memberAddress/changeDefaultAddress': (context) => {
    setDefault(context, askedFor(context), context.data.isDefault === '1')
    return told('设置成功')
  },
  'POST v3/member/front/memberAddress/delete': ({ mall, member, data }) => {
    const ids = data.addressIds.split(',').map(Number)
    mall.addresses = mall.addresses.filter((row) => row.memberId !== member.memberId || !ids.includes(row.addressId))
    return told('删除成功')
  },
}

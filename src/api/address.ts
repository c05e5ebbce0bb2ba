import type { MemberAddress } from '@/api/member'
import { act, ask } from '@/utils/request'

/** Address as the form saves it. `storeId` and `confirm` are sent only if the mall offers same-city shopping. */
export type AddressFields = Omit<MemberAddress, 'addressId' | 'isDefault' | 'deliver'> & {
  addressId?: number | string
  isDefault: 0 | 1
  storeId?: string
  /** Saves the address even if the store doesn't deliver there. */
  confirm?: boolean
}

/** With `storeId`, `deliver` is set in each row: whether that store delivers to the address. */
export const addressList = (storeId?: string, pageSize?: number) =>
  ask<{ list: MemberAddress[] }>({ url: 'v3/member/front/memberAddress/list', data: { storeId, pageSize }, nothing: { list: [] } })

export const addressDetail = (addressId: string) =>
  ask<MemberAddress>({ url: 'v3/member/front/memberAddress/detail', data: { addressId } })

export const saveAddress = (data: AddressFields) =>
  act<unknown>({ url: data.addressId ? 'v3/member/front/memberAddress/update' : 'v3/member/front/memberAddress/add', data })

export const changeDefaultAddress = (addressId: number | string, isDefault: 0 | 1) =>
  act<unknown>({ url: 'v3/member/front/memberAddress/changeDefaultAddress', data: { addressId, isDefault } })

export const deleteAddress = (addressId: number | string) =>
  act<unknown>({ url: 'v3/member/front/memberAddress/delete', data: { addressIds: addressId } })

/** Changes the delivery address of an unpaid order. */
export const updateOrderAddress = (orderSn: string, addressId: number | string) =>
  act<unknown>({ url: 'v3/business/front/orderOperate/updateAddress', data: { orderSn, addressId } })

import type { MemberAddress } from '@/api/member'
import { request, type Paged } from '@/utils/request'

/** What the form sends; the same-city fields only while that feature is on. */
export type AddressFields = Omit<MemberAddress, 'addressId' | 'isDefault' | 'deliver'> & {
  addressId?: number | string
  isDefault: 0 | 1
  storeId?: string
  /** Saves it although the store does not deliver there. */
  confirm?: boolean
}

/** With a store, each row tells whether that store delivers there. */
export const addressList = (storeId?: string, pageSize?: number) =>
  request<Paged<MemberAddress>>({ url: 'v3/member/front/memberAddress/list', data: { storeId, pageSize } })

export const addressDetail = (addressId: string) =>
  request<MemberAddress>({ url: 'v3/member/front/memberAddress/detail', data: { addressId } })

export const saveAddress = (data: AddressFields) =>
  request<unknown>({ url: data.addressId ? 'v3/member/front/memberAddress/update' : 'v3/member/front/memberAddress/add', method: 'POST', data })

export const changeDefaultAddress = (addressId: number | string, isDefault: 0 | 1) =>
  request<unknown>({ url: 'v3/member/front/memberAddress/changeDefaultAddress', method: 'POST', data: { addressId, isDefault } })

export const deleteAddress = (addressId: number | string) =>
  request<unknown>({ url: 'v3/member/front/memberAddress/delete', method: 'POST', data: { addressIds: addressId } })

/** Sends an unpaid order to another address. */
export const updateOrderAddress = (orderSn: string, addressId: number | string) =>
  request<unknown>({ url: 'v3/business/front/orderOperate/updateAddress', method: 'POST', data: { orderSn, addressId } })

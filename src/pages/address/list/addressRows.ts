import { DeliverMethod } from '@/api/business'
import type { MemberAddress } from '@/api/member'

interface Purpose { storeId?: string, deliverType?: string }

/** Hides addresses outside a same-city store's delivery range, unless the store sends by courier. */
export const shownRows = (rows: MemberAddress[], { storeId, deliverType }: Purpose) =>
  storeId && Number(deliverType) !== DeliverMethod.Express ? rows.filter(({ deliver }) => deliver === true) : rows

/**
 * Finds the order's address in the address book. `sourceOrderAddress` is door number and phone joined by ",", sometimes with the region.
 * A door number may contain commas itself, so whole texts are compared.
 */
export const addressOfOrder = (rows: MemberAddress[], sourceOrderAddress: string) =>
  rows.filter(({ detailAddress, telMobile }) => {
    const text = `${detailAddress},${telMobile}`
    return sourceOrderAddress === text || sourceOrderAddress.startsWith(`${text},`)
  }).at(-1)

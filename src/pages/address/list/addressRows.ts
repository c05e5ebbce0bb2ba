import type { MemberAddress } from '@/api/member'

interface Purpose { storeId?: string, deliverType?: string }

/** An order that a same-city store does not send by courier can only go where the store delivers. */
export const shownRows = (rows: MemberAddress[], { storeId, deliverType }: Purpose) =>
  storeId && deliverType !== '1' ? rows.filter(({ deliver }) => deliver === true) : rows

/**
 * The order's own address in the book: door number and phone joined by ",", and perhaps the region.
 * A door number may hold commas itself, so whole texts are compared.
 */
export const addressOfOrder = (rows: MemberAddress[], sourceOrderAddress: string) =>
  rows.filter(({ detailAddress, telMobile }) => {
    const text = `${detailAddress},${telMobile}`
    return sourceOrderAddress === text || sourceOrderAddress.startsWith(`${text},`)
  }).at(-1)

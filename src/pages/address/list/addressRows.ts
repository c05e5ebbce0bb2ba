import { DeliverMethod } from '@/api/business'
import type { MemberAddress } from '@/api/member'

interface Purpose { storeId?: string, deliverType?: string }

/** Hides addresses outside a same-city store's delivery range, unless the store sends by courier. */
export const shownRows = (rows: MemberAddress[], { storeId, deliverType }: Purpose) =>
  storeId && Number(deliverType) !== DeliverMethod.Express ? rows.filter(({ deliver }) => deliver === true) : rows

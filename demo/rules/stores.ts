import type { Mall } from '../mall'

export const storeOf = (mall: Mall, storeId: number) => mall.stores.find((row) => row.storeId === storeId)!

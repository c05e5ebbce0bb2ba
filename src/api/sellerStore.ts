import type { Id, Money } from '@/api/goods'
import { ask } from '@/utils/request'

/** A store's grade: its limits and its yearly fee. */
export interface StoreGrade {
  gradeId: Id
  gradeName: string
  goodsLimit?: number
  recommendLimit?: number
  price?: Money
  description?: string
}
export const storeGrades = () => ask<{ list: StoreGrade[] }>({ url: 'v3/seller/seller/storeGrade/list', data: { pageSize: 10000 } })

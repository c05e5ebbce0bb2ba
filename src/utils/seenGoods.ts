import type { GoodsRow, Id } from '@/api/goods'

const seen = new Map<string, GoodsRow>()
const most = 500

/** Keeps what lists tell of goods: whoever opens one sees it at once, while its page reads the rest. */
export const rememberGoods = (rows: GoodsRow[] | null | undefined) => {
  for (const row of rows ?? []) {
    const key = String(row.productId || row.defaultProductId)
    seen.delete(key)
    seen.set(key, row)
    if (seen.size > most) seen.delete(seen.keys().next().value!)
  }
}

export const recallGoods = (productId: Id) => seen.get(String(productId))

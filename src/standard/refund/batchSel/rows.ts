import type { RefundableProduct } from '@/api/afterSale'
import { readJson } from '@/utils/attempt'
import { isBatchable, type Batch, type BatchRow } from '../application'

const readMemo = (text?: string): Batch['batchGoods'] => {
  const memo = readJson(text)
  return Array.isArray(memo) ? memo : []
}

/** Order lines that can be refunded together. The first line, and the lines in `batchGoods` that were selected before, are selected. */
export const batchRows = (products: RefundableProduct[], { afsState, batchGoods }: { afsState?: string, batchGoods?: string }): BatchRow[] => {
  const memo = readMemo(batchGoods)
  return products.filter((product) => isBatchable(product, afsState)).map((product, index) => {
    const before = memo.find(({ orderProductId }) => String(orderProductId) === String(product.orderProductId))
    return { ...product, currNum: before?.currNum ?? product.productNum, sel: !index || Boolean(before?.sel) }
  })
}

export const batchOf = (rows: BatchRow[]): Omit<Batch, 'refundInfos'> => ({
  batchSelList: rows.filter(({ sel }) => sel),
  batchGoods: rows.map(({ orderProductId, currNum, sel }) => ({ orderProductId, currNum, sel })),
})

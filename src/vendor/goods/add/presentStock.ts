import type { GoodsSaveBody, SellerGoodsInfo, SkuRow } from '@/api/sellerGoods'

/** Stock of each spec combination, by the ids of its spec values. Goods without specs have a single stock, with the key "". */
const stocksOf = ({ productStock, productList }: SellerGoodsInfo) =>
  new Map([['', productStock], ...(productList ?? []).map((row) => [row.specValueIds, row.productStock] as const)])

/** Replaces the stock that the seller hasn't edited by the server's current stock, because orders reduce it while the form is open. */
export const withPresentStock = (body: GoodsSaveBody, opened: SellerGoodsInfo, present: SellerGoodsInfo): GoodsSaveBody => {
  const [before, now] = [stocksOf(opened), stocksOf(present)]
  const stocked = <Row extends Pick<Partial<SkuRow>, 'productStock' | 'specValueIds'>>(row: Row, ids = row.specValueIds): Row =>
    now.has(ids) && Number(row.productStock) === Number(before.get(ids)) ? { ...row, productStock: now.get(ids) } : row
  return { ...stocked(body, ''), productList: body.productList.map((row) => stocked(row)) }
}

import type { GoodsSaveBody, SellerGoodsInfo, SkuRow } from '@/api/sellerGoods'

/** By the values of each row; a goods without specs has one stock, under "". */
const stocksOf = ({ productStock, productList }: SellerGoodsInfo) =>
  new Map([['', productStock], ...(productList ?? []).map((row) => [row.specValueIds, row.productStock] as const)])

/** Buyers take from the stock while its form is open: where the seller hasn't changed it, it is saved as it is by now. */
export const withPresentStock = (body: GoodsSaveBody, opened: SellerGoodsInfo, present: SellerGoodsInfo): GoodsSaveBody => {
  const [before, now] = [stocksOf(opened), stocksOf(present)]
  const stocked = <Row extends Pick<Partial<SkuRow>, 'productStock' | 'specValueIds'>>(row: Row, ids = row.specValueIds): Row =>
    now.has(ids) && Number(row.productStock) === Number(before.get(ids)) ? { ...row, productStock: now.get(ids) } : row
  return { ...stocked(body, ''), productList: body.productList.map((row) => stocked(row)) }
}

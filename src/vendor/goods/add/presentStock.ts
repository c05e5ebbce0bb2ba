import type { GoodsSaveBody, SellerGoodsInfo, SkuRow } from '@/api/sellerGoods'

type Stocked = Pick<Partial<SkuRow>, 'productStock'>

/** Buyers take from the stock while its form is open: where the seller hasn't changed it, it is saved as it is by now. */
export const withPresentStock = (body: GoodsSaveBody, opened: SellerGoodsInfo, present: SellerGoodsInfo): GoodsSaveBody => {
  const presentOf = (row: Stocked, before?: Stocked, now?: Stocked) =>
    now && Number(row.productStock) === Number(before?.productStock) ? { productStock: now.productStock! } : {}
  const rowOf = ({ productList }: SellerGoodsInfo, ids: string) => productList?.find(({ specValueIds }) => specValueIds === ids)
  return {
    ...body,
    ...body.productStock !== undefined && presentOf(body, opened, present),
    productList: body.productList.map((row) => ({
      ...row,
      ...row.specValueIds && presentOf(row, rowOf(opened, row.specValueIds), rowOf(present, row.specValueIds)),
    })),
  }
}

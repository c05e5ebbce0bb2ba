import type { Id } from '@/api/goods'
import { openPage } from '@/shell'

interface Goods { productId?: Id, defaultProductId?: Id, goodsId?: Id }

/** Opens the page of a goods, at the given product or else at the goods' default one. */
export const openGoods = ({ productId, defaultProductId, goodsId }: Goods) =>
  openPage('/standard/product/detail', { productId: productId || defaultProductId, goodsId })

import type { Id } from '@/api/goods'
import { openPage } from '@/shell'

interface Goods { productId?: Id, defaultProductId?: Id, goodsId?: Id }

/** Opens the goods page. It shows the given product or, without `productId`, the default product. */
export const openGoods = ({ productId, defaultProductId, goodsId }: Goods) =>
  openPage('/standard/product/detail', { productId: productId || defaultProductId, goodsId })

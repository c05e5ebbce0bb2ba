import { GoodsKind, type GoodsRow } from '@/api/goods'
import { useQuickAdd } from '@/composables/useQuickAdd'
import { openPage } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { GoodsAction } from './goodsCard'

interface Host {
  openSpecs: (goods: GoodsRow) => void
  askLogin: () => void
  /** Called when goods have been put into the cart. */
  onAdded: () => void
}

export const useGoodsActions = ({ openSpecs, askLogin, onAdded }: Host) => {
  const { isMember, addForMember } = useQuickAdd()

  const getGoodsProductId = ({ productId, defaultProductId }: GoodsRow) => productId || defaultProductId
  const goGoodsDetail = (goods: GoodsRow) => openPage('/standard/product/detail', { productId: getGoodsProductId(goods), goodsId: goods.goodsId })

  /** Returns whether the spec popup can close: after the goods were put into the cart, or another page or the login was opened. */
  const addGoodsToCart = async (goods: GoodsRow, number = 1, productId = getGoodsProductId(goods)): Promise<boolean> => {
    if (!productId) msg(L('缺少商品信息'))
    else if (goods.isVirtualGoods === GoodsKind.Virtual) goGoodsDetail(goods)
    else if (!isMember.value) askLogin()
    else {
      const isAdded = await addForMember(goods, number, productId)
      if (isAdded) onAdded()
      return Boolean(isAdded)
    }
    return Boolean(productId)
  }

  const handleGoodsAction = ({ type, goodsInfo }: { type: GoodsAction, goodsInfo: GoodsRow }) => {
    if (type === 'detail') goGoodsDetail(goodsInfo)
    else if (type === 'spec') openSpecs(goodsInfo)
    else void addGoodsToCart(goodsInfo)
  }
  return { handleGoodsAction, addGoodsToCart }
}

import { GoodsKind, type GoodsRow } from '@/api/goods'
import { useQuickAdd } from '@/composables/useQuickAdd'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { openGoods } from '@/utils/openGoods'
import type { GoodsAction } from './goodsCard'

interface Host {
  openSpecs: (goods: GoodsRow) => void
  askLogin: () => void
  /** Called when goods have been put into the cart. */
  onAdded: () => void
}

export const useGoodsActions = ({ openSpecs, askLogin, onAdded }: Host) => {
  const { isMember, addForMember } = useQuickAdd()

  /** Returns whether the spec popup can close: after the goods were put into the cart, or another page or the login was opened. */
  const addGoodsToCart = async (goods: GoodsRow, number = 1, productId = goods.productId || goods.defaultProductId): Promise<boolean> => {
    if (!productId) msg(L('缺少商品信息'))
    else if (goods.isVirtualGoods === GoodsKind.Virtual) openGoods(goods)
    else if (!isMember.value) askLogin()
    else {
      const isAdded = await addForMember(goods, number, productId)
      if (isAdded) onAdded()
      return Boolean(isAdded)
    }
    return Boolean(productId)
  }

  const handleGoodsAction = ({ type, goodsInfo }: { type: GoodsAction, goodsInfo: GoodsRow }) => {
    if (type === 'detail') openGoods(goodsInfo)
    else if (type === 'spec') openSpecs(goodsInfo)
    else void addGoodsToCart(goodsInfo)
  }
  return { handleGoodsAction, addGoodsToCart }
}

import type { GoodsRow, Id } from '@/api/goods'
import { addPieces, useQuickAdd } from '@/composables/useQuickAdd'
import { openPage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { getO2oGoodsCartKey } from '@/utils/o2oPurchaseLimit'
import type { GoodsAction } from './goodsCard'

interface Host {
  openSpecs: (goods: GoodsRow) => void
  askLogin: () => void
  /** The cart holds more now. */
  onAdded: () => void
}

/** What the buttons of the goods cards do. */
export const useGoodsActions = ({ openSpecs, askLogin, onAdded }: Host) => {
  const { isMember } = useQuickAdd()
  /** Goods that are on their way into the cart: another tap does nothing. */
  const directCartAddingMap = new Set<string>()

  const getGoodsProductId = ({ productId, defaultProductId }: GoodsRow) => productId || defaultProductId
  const goGoodsDetail = (goods: GoodsRow) => openPage('/standard/product/detail', { productId: getGoodsProductId(goods), goodsId: goods.goodsId })

  const add = async (goods: GoodsRow, number: number, productId: Id) => {
    const key = getO2oGoodsCartKey(goods)
    if (directCartAddingMap.has(key)) return false
    directCartAddingMap.add(key)
    const isAdded = await addPieces(goods, number, productId).catch(() => false)
    directCartAddingMap.delete(key)
    if (isAdded) onAdded()
    return isAdded
  }
  /** True when there is nothing more to choose: the pieces are in the cart, or the buyer is elsewhere. */
  const addGoodsToCart = async (goods: GoodsRow, number = 1, productId = getGoodsProductId(goods)): Promise<boolean> => {
    if (!productId) msg(L('缺少商品信息'))
    else if (Number(goods.isVirtualGoods) === 2) goGoodsDetail(goods)
    else if (!isMember.value) askLogin()
    else return add(goods, number, productId)
    return Boolean(productId)
  }

  const handleGoodsAction = ({ type, goodsInfo }: { type: GoodsAction, goodsInfo: GoodsRow }) => {
    if (type === 'detail') goGoodsDetail(goodsInfo)
    else if (type === 'spec') openSpecs(goodsInfo)
    else void addGoodsToCart(goodsInfo)
  }
  return { handleGoodsAction, addGoodsToCart }
}

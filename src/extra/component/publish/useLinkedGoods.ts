import { ref } from 'vue'
import type { GoodsRow, Id } from '@/api/goods'
import { onUnload, storage } from '@/shell'
import { productOf } from './linkedGoods'

/** The goods that a work or a live stream shows. The goods picker starts with the stored goods, and writes its choice to this page's `selGoods`. */
export const useLinkedGoods = () => {
  const forget = () => storage.remove('selGoods')
  forget()
  onUnload(forget)

  const selGoods = ref<GoodsRow[]>([])
  const keep = (goods: GoodsRow[]) => {
    selGoods.value = goods
    storage.set('selGoods', goods)
  }
  const delGoods = ({ productId }: { productId?: Id }) => keep(selGoods.value.filter((goods) => String(productOf(goods)) !== String(productId)))
  return { selGoods, keep, delGoods }
}

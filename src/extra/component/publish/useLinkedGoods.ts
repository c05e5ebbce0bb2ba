import { ref } from 'vue'
import type { GoodsRow } from '@/api/goods'
import { onUnload, storage } from '@/shell'
import { isSameGoods } from './linkedGoods'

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
  const delGoods = (goods: GoodsRow) => keep(selGoods.value.filter((other) => !isSameGoods(other, goods)))
  return { selGoods, keep, delGoods }
}

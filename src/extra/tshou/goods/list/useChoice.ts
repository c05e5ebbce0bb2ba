import { computed, ref, type Ref } from 'vue'
import type { Id } from '@/api/goods'
import type { SpreaderGoods } from '@/api/spreader'

/** The goods that are ticked to be added to the shop together; goods already in the shop can't be ticked. */
export const useChoice = (rows: Readonly<Ref<SpreaderGoods[]>>) => {
  const tmpCheckState = ref<Id[]>([])
  const free = computed(() => rows.value.filter(({ isJoinStore }) => !isJoinStore).map(({ productId }) => productId))
  const checkAll = computed(() => free.value.length > 0 && free.value.every((id) => tmpCheckState.value.includes(id)))

  const isTicked = ({ productId }: SpreaderGoods) => tmpCheckState.value.includes(productId)
  const tick = (goods: SpreaderGoods) => {
    if (goods.isJoinStore) return
    if (isTicked(goods)) tmpCheckState.value = tmpCheckState.value.filter((id) => id !== goods.productId)
    else tmpCheckState.value = [...tmpCheckState.value, goods.productId]
  }
  const tickAll = () => void (tmpCheckState.value = checkAll.value ? [] : [...new Set([...tmpCheckState.value, ...free.value])])
  const clear = () => void (tmpCheckState.value = [])
  return { tmpCheckState, checkAll, isTicked, tick, tickAll, clear }
}

import { ref, shallowRef } from 'vue'
import { decoStoreIndex, getSettings } from '@/api/system'
import { platform } from '@/shell'
import { readBlocks, type DecoBlock } from '@/utils/decoPage'

/** How the store has decorated its home. */
export const useHomeDecoration = (storeId: string) => {
  const deco_data = shallowRef<DecoBlock[] | null>(null)
  const isRead = ref(false)

  const loadDecoration = async () => {
    const answer = await decoStoreIndex({ storeId, os: platform === 'ios' ? 'ios' : 'android' }).catch(() => undefined)
    try {
      if (answer?.state === 200) deco_data.value = readBlocks(answer.data)
    } catch {
      // A text that can't be read is no decoration: the store shows its goods.
    }
    isRead.value = true
  }
  return { deco_data, isRead, loadDecoration }
}

/** Whether goods tell what was sold in all, 1, or in a month. */
export const useSalesFlag = () => {
  const o2oListSaleDisplay = ref(1)
  const getSetting = async () => {
    const answer = await getSettings('o2o_goods_list_sale_display').catch(() => undefined)
    if (answer?.state === 200 && answer.data[0]) o2oListSaleDisplay.value = Number(answer.data[0])
  }
  return { o2oListSaleDisplay, getSetting }
}

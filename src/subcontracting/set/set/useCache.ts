import { ref } from 'vue'
import { cacheSize, clearCache as emptyCache, modal } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { formatSize } from './formatSize'

/** The size of what the app keeps on the phone, and how to be rid of it. */
export const useCache = () => {
  const fileSizeString = ref('')
  const measure = async () => void (fileSizeString.value = formatSize(await cacheSize()))
  void measure().catch(() => {})

  const clearCache = async () => {
    if (!await modal({ title: L('提示'), content: L('确定清除缓存?') })) return
    await emptyCache(() => {
      msg(L('缓存清理完成'), 'success', 2000)
      void measure().catch(() => {})
    }).catch(() => {})
  }
  return { fileSizeString, clearCache }
}

import { ref } from 'vue'
import { cacheSize, clearCache as emptyCache, ifGranted, modal } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { formatSize } from './formatSize'

/** Size of the app's cache on the phone, and a function that clears it. */
export const useCache = () => {
  const fileSizeString = ref('')
  const measure = async () => {
    const size = await ifGranted(cacheSize())
    if (size !== undefined) fileSizeString.value = formatSize(size)
  }
  void measure()

  const clearCache = async () => {
    if (!await modal({ title: L('提示'), content: L('确定清除缓存?') })) return
    await ifGranted(emptyCache(() => {
      msg(L('缓存清理完成'), 'success', 2000)
      void measure()
    }))
  }
  return { fileSizeString, clearCache }
}

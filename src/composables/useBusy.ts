import { ref } from 'vue'
import { hideLoading, showLoading, toast, TransportError } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'

/**
 * One piece of work at a time: `run` ignores a second tap, and the mark ends however the work does.
 * A call that didn't get through is told to the user, and gives undefined. With a text, even an empty one, the loading overlay shows meanwhile.
 */
export const useBusy = (overlay?: string) => {
  const isBusy = ref(false)

  const run = async <T>(work: () => Promise<T>): Promise<T | undefined> => {
    if (isBusy.value) return undefined
    isBusy.value = true
    if (overlay !== undefined) showLoading(overlay, true)
    try {
      return await work()
    } catch (error) {
      if (!(error instanceof TransportError)) throw error
      toast(L('网络异常，请稍后重试'))
      return undefined
    } finally {
      isBusy.value = false
      if (overlay !== undefined) hideLoading()
    }
  }
  return { isBusy, run }
}

import { ref } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { PlaceError } from '../locate'
import type { Recognized } from './recognize'

/** A pasted text that fills the form. */
export const useRecognition = (fill: (fields: Recognized) => void) => {
  const pasted = ref('')
  const { isBusy, run } = useBusy(L('识别中'))

  const read = async (text: string) => {
    try {
      const [{ regionTree }, { recognize }] = await Promise.all([import('./regionTree'), import('./recognize')])
      fill(recognize(text, await regionTree()))
      return '识别成功'
    } catch (error) {
      return error instanceof PlaceError ? error.message : '地址识别失败'
    }
  }
  const start = async () => {
    const text = pasted.value.trim()
    if (!text) return msg(L('请粘贴需要识别的收货信息'))
    const result = await run(() => read(text))
    if (result) msg(L(result))
  }
  return { pasted, isBusy, start }
}

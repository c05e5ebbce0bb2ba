import { ref } from 'vue'
import { useBusy } from '@/composables/useBusy'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { orTell } from '../locate'
import type { Recognized } from './recognize'

const read = async (text: string) => {
  const [{ regionTree }, { recognize }] = await Promise.all([import('./regionTree'), import('./recognize')])
  return recognize(text, await regionTree())
}

/** Fills the form from a pasted text. */
export const useRecognition = (fill: (fields: Recognized) => void) => {
  const pasted = ref('')
  const { isBusy, run } = useBusy(L('识别中'))

  const start = () => {
    const text = pasted.value.trim()
    if (!text) return msg(L('请粘贴需要识别的收货信息'))
    return run(async () => {
      const fields = await orTell(read(text))
      if (!fields) return
      fill(fields)
      msg(L('识别成功'))
    })
  }
  return { pasted, isBusy, start }
}

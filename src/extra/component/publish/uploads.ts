import type { PickedFile } from '@/shell'
import { L } from '@/utils/base'
import { isTooLarge, msg } from '@/utils/common'

/** Whether a file is too large; if so, a message tells the author. */
export const isRefused = (file: PickedFile) => {
  if (!isTooLarge(file)) return false
  msg(L('超出文件最大限制20m，请重新上传！'))
  return true
}

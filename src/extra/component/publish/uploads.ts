import type { PickedFile } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

const largest = 20 * 1024 * 1024

/** The mall takes no file above 20 MB; tells so. */
export const isTooLarge = ({ size }: PickedFile) => {
  if (size <= largest) return false
  msg(L('超出文件最大限制20m，请重新上传！'))
  return true
}

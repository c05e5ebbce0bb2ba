import { copyText, platform } from '@/shell'
import { getCurLanguage as L } from '../base/language'
import { msg } from './messages'

export { phoneCall } from '@/shell'

export const copy = async (text: string) => {
  const isCopied = await copyText(text).then(() => true, () => false)
  if (isCopied) msg(L('已复制到剪贴板'))
}

/** Tells the mall where a login comes from: 4 is iOS. */
export const getLoginClient = () => platform === 'ios' ? 4 : 3
export const wxLoginClient = () => 3 as const

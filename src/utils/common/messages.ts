import { toast, type ToastIcon } from '@/shell'
import { L } from '../base/language'

/** Shows a short message; `mask` blocks taps until it is gone. */
export const msg = (text: string | null | undefined, icon?: ToastIcon, duration?: number, mask?: boolean) =>
  toast(text ?? '', { icon, duration, mask })

export const kvrCommonTip = (text = L('该功能在升级中～')) => toast(text)

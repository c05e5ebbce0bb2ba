import { diyStyle_var } from '@/diyStyle'
import { modal, type ModalOptions } from '@/shell'
import { L } from '@/utils/base'

/** Confirm dialog in the sellers' colour. */
export const askSeller = (options: ModalOptions) => modal({ confirmColor: diyStyle_var.value['--color_store_main'], ...options })

/** Message that the seller has to confirm. */
export const tellSeller = (content: string) => askSeller({ content, showCancel: false, confirmText: L('我知道了') })

import { diyStyle_var } from '@/diyStyle'
import { modal, type ModalOptions } from '@/shell'
import { L } from '@/utils/base'

/** Asks in the sellers' colour. */
export const askSeller = (options: ModalOptions) => modal({ confirmColor: diyStyle_var.value['--color_store_main'], ...options })

/** Says something that the seller has to have read. */
export const tellSeller = (content: string) => askSeller({ content, showCancel: false, confirmText: L('我知道了') })

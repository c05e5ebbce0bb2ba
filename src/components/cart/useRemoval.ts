import type { CartLine } from '@/api/business'
import { useBusy } from '@/composables/useBusy'
import { modal } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { CartModel } from './useCart'

/** Asks whether to remove a cart line. For a tap on "-" when the quantity is 1. */
export const useRemoval = (cart: () => CartModel, line: () => CartLine) => {
  const { run } = useBusy()
  const askToRemove = () => run(async () => {
    // Sends waiting changes of quantities first.
    void cart().flush()
    const isSure = await modal({ title: L('提示'), content: L('确定删除该商品吗？'), confirmText: L('删除'), cancelText: L('取消') })
    if (!isSure) return
    if (await cart().remove([line()])) msg(cart().isMember ? L('删除成功') : '', 'success')
  })
  return { askToRemove }
}

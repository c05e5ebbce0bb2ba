import type { Id } from '@/api/goods'
import { updateSpreaderStore } from '@/api/spreader'
import { useBusy } from '@/composables/useBusy'
import { events } from '@/shell'
import { msg } from '@/utils/common'

/** Adds products to the promoter's own shop, or removes them; true on success. Pages that show the shop then reload it, even after a failure. */
export const useOwnShop = () => {
  const { run } = useBusy()
  return (productIds: Id[], isIn: boolean) => run(async () => {
    const answer = await updateSpreaderStore(productIds.join(), isIn).finally(() => events.emit('promoterShopChanged'))
    msg(answer.msg)
    return answer.state === 200
  }, productIds.join())
}

import type { Id } from '@/api/goods'
import { updateSpreaderStore } from '@/api/spreader'
import { useBusy } from '@/composables/useBusy'
import { events } from '@/shell'
import { msg } from '@/utils/common'

/** Puts products into the promoter's own shop, or takes them out: true once that is done. The pages that show it read it again, however it ended. */
export const useOwnShop = () => {
  const { run } = useBusy()
  return (productIds: Id[], isIn: boolean) => run(async () => {
    const answer = await updateSpreaderStore(productIds.join(), isIn).finally(() => events.emit('promoterShopChanged'))
    msg(answer.msg)
    return answer.state === 200
  }, productIds.join())
}

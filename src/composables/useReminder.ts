import { goodsDetails2, type Id } from '@/api/goods'
import { remindSeckill, seckillDetail } from '@/api/promotion'
import { L } from '@/utils/base'
import { useOnce } from './useOnce'

/** Goods of a seckill (flash sale) that hasn't begun. */
interface Upcoming { productId?: Id, stageProductId?: Id, isRemind?: boolean | Id }

/** Whether the member's reminder is set; undefined when that is unknown. */
const readReminder = async (productId: Id) => {
  const { data } = await goodsDetails2({ productId })
  const promotionId = data?.defaultProduct?.promotionId
  if (!promotionId) return undefined
  const { state, data: seckill } = await seckillDetail({ productId, promotionId })
  return state === 200 ? Boolean(seckill.isRemind) : undefined
}

/**
 * Sets or cancels the reminder of a seckill's start. Resolves to the server's response once `isRemind` has changed. The request only toggles
 * the reminder: after a lost response, the current state is read before the request is repeated.
 */
export const useReminder = () => {
  const { run } = useOnce(undefined, { mayLeave: true })
  return ({ productId, stageProductId, isRemind }: Upcoming) => run({
    send: () => remindSeckill(stageProductId!),
    find: async () => {
      const isSet = await readReminder(productId!)
      return isSet === undefined ? undefined : isSet !== Boolean(isRemind) && { msg: L(isSet ? '设置提醒成功' : '已取消提醒') }
    },
    row: stageProductId,
    change: 'reminderChanged',
  })
}

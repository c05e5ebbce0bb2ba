import type { SessionUser } from '@/store'

/** Whether there is something to change to: the mall, or another pickup point. */
export const canSwitchPoint = ({ pickup, pickupList }: SessionUser) => pickup === true || (pickupList?.length ?? 0) > 1

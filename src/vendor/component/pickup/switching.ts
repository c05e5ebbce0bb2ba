import type { SessionUser } from '@/store'

/** Whether the user can switch to the mall or to another pickup point. */
export const canSwitchPoint = ({ pickup, pickupList }: SessionUser) => pickup === true || (pickupList?.length ?? 0) > 1

import { RiderState } from '@/api/codes/business'
import { isAmong } from '@/api/codes/code'

/** Whether a rider has been called for the order, including riders who have already delivered it. */
export const hasRider = ({ riderState }: { riderState?: RiderState }) =>
  isAmong(riderState, RiderState.Waiting, RiderState.ToStore, RiderState.AtStore, RiderState.ToBuyer, RiderState.Delivered)

import { act } from '@/utils/request'

/** Records what a user did; `u` is the Base64 text of the event. */
export const saveBehavior = (u: string) =>
  act({ url: 'v3/statistics/front/member/behavior/save', data: { u } })

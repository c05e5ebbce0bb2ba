import { act } from '@/utils/request'

/** Records a user's action; `u` is the event as Base64 text. */
export const saveBehavior = (u: string) =>
  act({ url: 'v3/statistics/front/member/behavior/save', data: { u } })

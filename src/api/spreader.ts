import { request } from '@/utils/request'

/** Binds the member to the promoter whose link brought them. */
export const editRelation = (spreaderMemberId: string) =>
  request({ url: 'v3/spreader/front/spreaderShare/editRelation', method: 'POST', data: { spreaderMemberId } })

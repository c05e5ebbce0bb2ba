import type { Id } from '@/api/goods'
import type { Paged } from '@/api/paged'
import type { Answer } from '@/utils/request'

/** Loads a page of a store's prepared chat texts, without those that the store has disabled. */
export const offered = async <Row extends { isShow: Id }>(call: Promise<Answer<Paged<Row>>>) => {
  const answer = await call
  const { data } = answer
  return data ? { ...answer, data: { ...data, list: data.list.filter(({ isShow }) => isShow === 1) } } : answer
}

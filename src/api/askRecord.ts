import { ask, type Answer, type RequestOptions } from '@/utils/request'

/** What the mall is asked for a record of which all may be missing: nothing stands for an empty one. */
export const askRecord = async <Row extends object>(options: RequestOptions): Promise<Answer<Row>> => {
  const answer = await ask<Row>({ ...options, mayBeEmpty: true })
  return { ...answer, data: answer.data ?? {} as Row }
}

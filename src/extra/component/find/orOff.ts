import { AnswerState } from '@/api/codes/answer'
import type { Answer } from '@/utils/request'

/** Returns null as the response's data if the mall has switched works or live streams off. */
export const orOff = async <Data>(call: Promise<Answer<Data>>): Promise<Answer<Data | null>> => {
  const answer = await call
  return answer.state === AnswerState.SwitchedOff ? { ...answer, state: 200, data: null } : answer
}

import type { Answer } from '@/utils/request'

/** Turns an error with state 258 (works or live streams are switched off) into a successful response with the data null. */
export const orOff = async <Data>(call: Promise<Answer<Data>>): Promise<Answer<Data | null>> => {
  const answer = await call
  return answer.state === 258 ? { ...answer, state: 200, data: null } : answer
}

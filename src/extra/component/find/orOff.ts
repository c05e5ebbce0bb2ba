import type { Answer } from '@/utils/request'

/** The mall answers with state 258 for works or lives that it has switched off: null, then. */
export const orOff = async <Data>(call: Promise<Answer<Data>>): Promise<Answer<Data | null>> => {
  const answer = await call
  return answer.state === 258 ? { ...answer, state: 200, data: null } : answer
}

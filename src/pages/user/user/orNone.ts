import type { Answer } from '@/utils/request'

/** For what not every mall or member has: a refusal, too, tells something. */
export const orNone = <T>(ask: () => Promise<Answer<T>>) => async (): Promise<Answer<T | undefined>> => {
  const answer = await ask()
  return answer.state === 200 ? answer : { ...answer, state: 200, data: undefined }
}

import { isPointClosed } from '@/api/pickup'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** The data of a good answer. That the point has been closed is the host's business; what else went wrong is told. */
export const pointData = async <T>(call: Promise<Answer<T>>, onClosed?: () => void): Promise<T | undefined> => {
  const answer = await call.catch(() => undefined)
  if (answer?.state === 200) return answer.data
  if (answer && isPointClosed(answer)) onClosed?.()
  else msg(answer?.msg)
  return undefined
}

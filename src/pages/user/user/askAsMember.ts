import { useStore } from '@/store'
import type { Answer } from '@/utils/request'

/** For what belongs to who is logged in: a guest asks nothing, and an answer for a former member counts for nothing. */
export const askAsMember = async <T>(ask: () => Promise<Answer<T>>): Promise<Answer<T> | undefined> => {
  const store = useStore()
  const { hasLogin, loginSessionVersion } = store
  const answer = hasLogin ? await ask().catch(() => undefined) : undefined
  return store.loginSessionVersion === loginSessionVersion ? answer : undefined
}

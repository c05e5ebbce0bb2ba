import { getActiveSubscribeTemplates } from '@/api/member'
import { storage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

/** Remembers to which of WeChat's messages a member can subscribe. */
export const keepTemplates = async () => {
  const answer = await getActiveSubscribeTemplates().catch(() => undefined)
  if (answer?.state !== 200 || !Array.isArray(answer.data)) return msg(answer?.msg || L('订阅失败'))
  const ids = answer.data.map(({ priTmplId }) => priTmplId).filter(Boolean)
  storage.set('isTemplate', ids)
  if (!ids.length) msg(L('暂无可订阅通知'))
}

import { getActiveSubscribeTemplates } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { storage } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

/** Loads and stores the ids of the WeChat notifications that members can subscribe to. */
export const useTemplates = () => {
  useAnswer(getActiveSubscribeTemplates, {
    immediate: true,
    onRefused: ({ msg: text }) => msg(text || L('订阅失败')),
    onData: (templates) => {
      const ids = templates.map(({ priTmplId }) => priTmplId).filter(Boolean)
      storage.set('isTemplate', ids)
      if (!ids.length) msg(L('暂无可订阅通知'))
    },
  })
}

import { checkFollow, reportSubscriptions } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { ifGranted, phone, storage } from '@/shell'
import { getOpenid, weixinLoginCode } from '@/utils/stat'

/** Whether the user follows the mall's WeChat account. `tip` is the message for users who don't. */
export const askFollow = async (parentStoreId: string) => {
  const { data, msg: tip } = await checkFollow({ code: await weixinLoginCode(), parentStoreId })
  return { state: 200, msg: '', data: { isFollowing: Boolean(data), tip } }
}

const report = async ({ errMsg: _errMsg, ...statuses }: Record<string, string>) => {
  const tmpl = Object.entries(statuses).map(([priTmplId, status]) => ({ priTmplId, status }))
  return reportSubscriptions({ openid: await getOpenid(await weixinLoginCode()), tmpl: JSON.stringify(tmpl) })
}

/** Asks the user for permission to send WeChat messages, if the mall has set up any. Resolves after the answer, yes or no. */
export const useMessageOffer = () => {
  const { load: tellMall } = useAnswer(report, { isExtra: true })
  return async () => {
    const ids = storage.get<string[]>('isTemplate')
    const answers = ids?.length ? await ifGranted(phone.wechat?.subscribe?.(ids)) : undefined
    if (answers) void tellMall(answers)
  }
}

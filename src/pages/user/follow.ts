import { checkFollow, reportSubscriptions } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { ifGranted, phone, storage } from '@/shell'
import { getOpenid, weixinLoginCode } from '@/utils/stat'

/** Whether the user's WeChat account follows the operator's; `tip` is the message for those who don't. */
export const askFollow = async (parentStoreId: string) => {
  const { data, msg: tip } = await checkFollow({ code: await weixinLoginCode(), parentStoreId })
  return { state: 200, msg: '', data: { isFollowing: Boolean(data), tip } }
}

const report = async ({ errMsg: _errMsg, ...statuses }: Record<string, string>) => {
  const tmpl = Object.entries(statuses).map(([priTmplId, status]) => ({ priTmplId, status }))
  return reportSubscriptions({ openid: await getOpenid(await weixinLoginCode()), tmpl: JSON.stringify(tmpl) })
}

/** Asks for permission to send WeChat messages, if there are any. Resolves once the user has answered, yes or no. */
export const useMessageOffer = () => {
  const { load: tellMall } = useAnswer(report, { isExtra: true })
  return async () => {
    const ids = storage.get<string[]>('isTemplate')
    const answers = ids?.length ? await ifGranted(phone.wechat?.subscribe?.(ids)) : undefined
    if (answers) void tellMall(answers)
  }
}

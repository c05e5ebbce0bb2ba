import { checkFollow, reportSubscriptions } from '@/api/member'
import { useAnswer } from '@/composables/useAnswer'
import { ifGranted, phone, storage } from '@/shell'
import { getOpenid, weixinLoginCode } from '@/utils/stat'

/** Whether the phone's WeChat account follows the operator's, and what the mall says to who doesn't. */
export const askFollow = async (parentStoreId: string) => {
  const { data, msg: tip } = await checkFollow({ code: await weixinLoginCode(), parentStoreId })
  return { state: 200, msg: '', data: { isFollowing: Boolean(data), tip } }
}

const report = async ({ errMsg: _errMsg, ...statuses }: Record<string, string>) => {
  const tmpl = Object.entries(statuses).map(([priTmplId, status]) => ({ priTmplId, status }))
  return reportSubscriptions({ openid: await getOpenid(await weixinLoginCode()), tmpl: JSON.stringify(tmpl) })
}

/** Offers WeChat's messages, where there are any. Ends once the member has answered, however. */
export const useMessageOffer = () => {
  const { load: tellMall } = useAnswer(report, { isExtra: true })
  return async () => {
    const ids = storage.get<string[]>('isTemplate')
    const answers = ids?.length ? await ifGranted(phone.wechat?.subscribe?.(ids)) : undefined
    if (answers) void tellMall(answers)
  }
}

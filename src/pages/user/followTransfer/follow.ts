import { checkFollow, reportSubscriptions } from '@/api/member'
import { phone, storage } from '@/shell'
import { getOpenid, weixinLoginCode } from '@/utils/stat'

/** Whether the phone's WeChat account follows the operator's; nothing when the mall can't be reached. */
export const askFollow = async (parentStoreId: string) =>
  checkFollow({ code: await weixinLoginCode(), parentStoreId }).catch(() => undefined)

const report = async (answers: Record<string, string>) => {
  const { errMsg: _errMsg, ...statuses } = answers
  const tmpl = Object.entries(statuses).map(([priTmplId, status]) => ({ priTmplId, status }))
  await reportSubscriptions({ openid: await getOpenid(await weixinLoginCode()), tmpl: JSON.stringify(tmpl) })
}

/** Offers WeChat's messages, where there are any. Ends once the member has answered, however. */
export const offerMessages = async () => {
  const ids = storage.get<string[]>('isTemplate')
  if (!ids?.length) return
  const answers = await phone.wechat?.subscribe?.(ids).catch(() => undefined)
  if (answers) void report(answers).catch(() => {})
}

import { computed, reactive } from 'vue'
import { AnswerState } from '@/api/codes/answer'
import { bindApple, bindWechat, thirdPartyList, unbindApple, unbindWechat } from '@/api/member'
import { askApple, askWeChat } from '@/composables/phoneAccounts'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { foundIn, useOnce } from '@/composables/useOnce'
import { ifGranted, onShow, phone, platform } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { authorizationsOf, canBind, type Authorization, type Services } from './authorizations'

/** The member's third-party accounts, with functions to bind and unbind them. */
export const useAuthorizations = () => {
  const { data, hasFailed, load } = useAnswer(thirdPartyList)
  const authorizations = computed(() => authorizationsOf(data.value?.bindings, platform === 'ios'))

  const services = reactive<Services>({ wechat: false, apple: platform === 'ios' && Boolean(phone.apple) })
  const initOauthServices = async () => void (services.wechat = await ifGranted(phone.wechat?.isInstalled()) ?? false)
  // WeChat may have been installed meanwhile, or a phone number bound.
  onShow(() => {
    void initOauthServices()
    void load()
  })

  const { run } = useOnce(L('正在请求...'))
  /** After a lost response, reads whether the account is now bound, or unbound. */
  const isNow = (provider: string, bound: boolean) => foundIn(
    thirdPartyList(),
    (list) => authorizationsOf(list?.bindings, true).some((row) => row.provider === provider && row.bound === bound),
    '',
  )

  const { run: runOnPhone } = useBusy(L('正在请求...'))
  /** Logs in on the phone, and returns the request that binds the account. */
  const prove = async (provider: string) => {
    if (provider === 'APPLE') {
      const account = await askApple()
      return account && (() => bindApple(account))
    }
    const code = await askWeChat()
    return code && (() => bindWechat({ code, appType: platform === 'android' ? 1 : 2 }))
  }
  const handleBind = async (row: Authorization) => {
    if (!canBind(row, services)) return
    const { provider } = row
    const send = await runOnPhone(() => prove(provider))
    if (!send) return initOauthServices()
    const done = await run({ row: provider, send, find: () => isNow(provider, true), refused: ({ msg: text }) => msg(text || L('绑定失败')) })
    if (!done) return
    msg(L('绑定成功'))
    await load()
  }

  /** Returns "needBindMobile" when the member would have no way left to log in. */
  const unbind = async ({ provider }: Authorization) => {
    let result: 'needBindMobile' | undefined
    const done = await run({
      row: `${provider} off`,
      send: provider === 'APPLE' ? unbindApple : unbindWechat,
      find: () => isNow(provider, false),
      refused: (answer) => {
        if (answer.state === AnswerState.PhoneNeeded && answer.data?.needBindMobile) result = 'needBindMobile'
        else msg(answer.msg || L('解绑失败'))
      },
    })
    if (done) {
      msg(L('解绑成功'))
      await load()
    }
    return result
  }

  /** An empty list counts as a failure: there is always an account to show. */
  const isUnknown = computed(() => hasFailed.value || Boolean(data.value) && !authorizations.value.length)
  return { authorizations, isUnknown, services, load, handleBind, unbind }
}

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
  // While another app or page was open, the user may have installed WeChat or bound a phone number.
  onShow(() => {
    void initOauthServices()
    void load()
  })

  const { run } = useOnce(L('正在请求...'))
  /** Checks, after a lost response, whether the server has bound or unbound the account. */
  const isNow = (provider: string, bound: boolean) => foundIn(
    thirdPartyList(),
    (list) => authorizationsOf(list?.bindings, true).some((row) => row.provider === provider && row.bound === bound),
    '',
  )

  const { run: runOnPhone } = useBusy(L('正在请求...'))
  /** Lets the user log in to the third-party account, and returns a function that sends the binding to the server. */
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

  /** Returns "needBindMobile" if the member first needs a phone number, because no other login would be left. */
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

  /** Whether loading has failed. An empty list counts as a failure, since the server always lists at least one provider. */
  const isUnknown = computed(() => hasFailed.value || Boolean(data.value) && !authorizations.value.length)
  return { authorizations, isUnknown, services, load, handleBind, unbind }
}

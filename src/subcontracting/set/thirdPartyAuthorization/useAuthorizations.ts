import { reactive, ref } from 'vue'
import { bindApple, bindWechat, thirdPartyList, unbindApple, unbindWechat } from '@/api/member'
import { AccountRefusal, askApple, askWeChat } from '@/composables/phoneAccounts'
import { useBusy } from '@/composables/useBusy'
import { onShow, phone, platform } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { authorizationsOf, canBind, type Authorization, type Services } from './authorizations'

const offline = '网络异常，请稍后重试'

/** The member's accounts outside the mall: which there are, and how one is bound or given up. */
export const useAuthorizations = () => {
  const authorizations = ref<Authorization[]>([])
  const hasFailed = ref(false)
  const services = reactive<Services>({ wechat: false, apple: platform === 'ios' && Boolean(phone.apple) })
  const { run } = useBusy(L('正在请求...'))

  const initOauthServices = async () => {
    services.wechat = await phone.wechat?.isInstalled().catch(() => false) ?? false
  }
  const loadAuthorizations = async () => {
    const answer = await thirdPartyList().catch(() => ({ state: 0, msg: L(offline), data: null }))
    if (answer.state === 200) authorizations.value = authorizationsOf(answer.data?.bindings, platform === 'ios')
    else msg(answer.msg || L('获取授权信息失败'))
    hasFailed.value = !authorizations.value.length
  }
  // WeChat may have been installed meanwhile, or a phone bound.
  onShow(() => {
    void initOauthServices()
    void loadAuthorizations()
  })

  const bind = async ({ provider }: Authorization) => provider === 'APPLE'
    ? bindApple(await askApple())
    : bindWechat({ code: await askWeChat(), appType: platform === 'android' ? 1 : 2 })

  const handleBind = (row: Authorization) => canBind(row, services) && run(async () => {
    try {
      const { state, msg: text } = await bind(row)
      msg(state === 200 ? L('绑定成功') : text || L('绑定失败'))
      if (state === 200) await loadAuthorizations()
    } catch (error) {
      msg(error instanceof AccountRefusal ? error.message : L(offline))
      await initOauthServices()
    }
  })

  /** Whether it is done; "needBindMobile" when the member would have no way in any more. */
  const unbind = ({ provider }: Authorization) => run(async () => {
    const { state, msg: text, data } = await (provider === 'APPLE' ? unbindApple() : unbindWechat())
      .catch(() => ({ state: 0, msg: L(offline), data: null }))
    if (state === 267 && data?.needBindMobile) return 'needBindMobile'
    msg(state === 200 ? L('解绑成功') : text || L('解绑失败'))
    if (state === 200) void loadAuthorizations()
    return state === 200
  })

  return { authorizations, hasFailed, loadAuthorizations, services, handleBind, unbind }
}

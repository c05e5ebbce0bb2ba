import { ref } from 'vue'
import type { LoginResult } from '@/api/frontLogin'
import { bindMobileFirst, completeLogin } from '@/composables/useLogin'
import { hideLoading, openPage, showLoading, storage, usePage } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Decodes up to so many times, and stops where nothing changes or the text is broken. */
const decodeUpTo = (text: string, times: number): string => {
  try {
    const next = decodeURIComponent(text)
    return times && next !== text ? decodeUpTo(next, times - 1) : text
  } catch {
    return text
  }
}

/** What the WeChat and the Apple button have in common: one sign-in at a time, from the tap to the server's answer. */
export const usePhoneLogin = () => {
  const { query } = usePage()
  const logining = ref(false)
  const fromScan = query.scanCode !== undefined

  /** Who brought this user here: the link's promoter, else the one remembered. */
  const spreaderMemberId = (() => {
    if (query.u) return decodeUpTo(query.u, 1)
    const [spreader, storeId] = decodeUpTo(query.scene ?? '', 2).split(',')
    if (storeId) storage.set('storeId', storeId)
    return storage.get<string>('u') || (spreader && Number(spreader)) || undefined
  })()

  const begin = () => {
    logining.value = true
    showLoading(L('正在请求...'), true)
  }
  const end = (text?: string) => {
    logining.value = false
    hideLoading()
    if (text) msg(text)
  }

  const finish = async (call: Promise<Answer<LoginResult>>, binding: Record<string, string>, clearsStoreId: boolean) => {
    const answer = await call.catch(() => undefined)
    end(answer ? undefined : L('网络异常，请稍后重试'))
    if (!answer) return
    const { state, msg: text, data } = answer
    if (state === 267) {
      msg(L('请绑定手机号'))
      bindMobileFirst(data.u)
    } else if (state !== 200) {
      msg(text)
    } else if (data.redirect) {
      storage.set('kvr_login_time', Date.now())
      openPage('/pages/public/bindMobile', { code: data.bindKey, ...binding, spreaderKey: spreaderMemberId })
    } else {
      await completeLogin(data, { clearsStoreId }).catch(() => false)
    }
  }

  /** A sign-in that belongs to a scanned computer login goes back to its confirmation. */
  const returnToScan = () => {
    if (fromScan) storage.set('fromurl', { url: '/pages/public/codeLogin' })
  }
  return { logining, begin, end, finish, returnToScan }
}

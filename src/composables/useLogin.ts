import type { LoginResult } from '@/api/frontLogin'
import { hideLoading, ifGranted, networkType, openPage, storage, useMove } from '@/shell'
import { useStore } from '@/store'
import { clearRegisterStoreId, L, saveUserInfo } from '@/utils/base'
import { loginGoPage, msg } from '@/utils/common'
import { showOfflinePage } from '@/utils/offline'
import { kvrStatEvent } from '@/utils/stat'

interface LoginWay {
  /** The way by which new members register: its store has got its credit, the registration is counted. */
  clearsStoreId?: boolean
  countsRegistration?: boolean
  clearsSpreader?: boolean
  /** Where the user goes afterwards; the page that asked for the login when left out. */
  goOn?: () => void
}

/** How every sign-in ends. Who has left the page meanwhile is signed in, too, but not led anywhere. */
export const useLogin = () => {
  const move = useMove()

  /** Turns a successful answer into the stored session and takes the user back. False when the member's data failed. */
  const completeLogin = async (result: LoginResult, way: LoginWay = {}): Promise<boolean> => {
    storage.set('kvr_login_time', Date.now())
    useStore().login({ ...result, loginTime: Math.floor(Date.now() / 1000) * 1000 })
    if (way.clearsStoreId) clearRegisterStoreId()
    if (way.countsRegistration && result.reg) void kvrStatEvent({ behaviorType: 'reg' })
    if (!await saveUserInfo()) return false
    if (way.clearsSpreader) storage.remove('u')
    move(way.goOn ?? loginGoPage)
    return true
  }

  /** An account that has no phone yet binds one first. */
  const bindMobileFirst = (u: string | undefined) => {
    msg(L('请绑定手机号'))
    move(() => openPage('/pages/public/bindMobile', { u, type: 'u' }), 2000)
  }
  return { completeLogin, bindMobileFirst }
}

/** Without a network the offline page opens in place of a call. */
export const isOffline = async (): Promise<boolean> => {
  if (await ifGranted(networkType()) !== 'none') return false
  hideLoading()
  storage.remove('netNetworkFlag')
  showOfflinePage()
  return true
}

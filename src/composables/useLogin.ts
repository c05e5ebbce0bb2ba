import type { LoginResult } from '@/api/frontLogin'
import { hideLoading, networkType, openPage, storage } from '@/shell'
import { useStore } from '@/store'
import { clearRegisterStoreId, saveUserInfo } from '@/utils/base'
import { loginGoPage } from '@/utils/common'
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

/** Turns a successful answer into the stored session and takes the user back. False when the member's data failed. */
export const completeLogin = async (result: LoginResult, way: LoginWay = {}): Promise<boolean> => {
  storage.set('kvr_login_time', Date.now())
  storage.remove('cart_list')
  useStore().login({ ...result, loginTime: Math.floor(Date.now() / 1000) * 1000 })
  if (way.clearsStoreId) clearRegisterStoreId()
  if (way.countsRegistration && result.reg) kvrStatEvent({ behaviorType: 'reg' })
  if (!await saveUserInfo()) return false
  if (way.clearsSpreader) storage.remove('u')
  const goOn = way.goOn ?? loginGoPage
  goOn()
  return true
}

/** Without a network the offline page opens in place of a call. */
export const isOffline = async (): Promise<boolean> => {
  if (await networkType() !== 'none') return false
  hideLoading()
  storage.remove('netNetworkFlag')
  showOfflinePage()
  return true
}

/** An account that has no phone yet binds one first. */
export const bindMobileFirst = (u: string | undefined) =>
  void setTimeout(() => openPage('/pages/public/bindMobile', { u, type: 'u' }), 2000)

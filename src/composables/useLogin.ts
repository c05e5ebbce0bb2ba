import type { LoginResult } from '@/api/frontLogin'
import { openPage, storage, useMove } from '@/shell'
import { useStore } from '@/store'
import { clearRegisterStoreId, L, saveUserInfo } from '@/utils/base'
import { loginGoPage, msg } from '@/utils/common'
import { thankPromoter } from '@/utils/promoter'
import { kvrStatEvent } from '@/utils/stat'

interface LoginWay {
  /**
   * For logins that may register a new member. `clearsStoreId`: removes the stored id of the store that referred the member.
   * `countsRegistration`: reports the registration to the statistics.
   */
  clearsStoreId?: boolean
  countsRegistration?: boolean
  /** The login has sent the promoter's code. After other logins, the promoter is credited by a request of its own. */
  sendsSpreader?: boolean
  /** Opens the next page; by default, the page that asked for the login. */
  goOn?: () => void
}

/** Last steps of every login. If the user has left the page meanwhile, the login still counts, but no other page opens. */
export const useLogin = () => {
  const move = useMove()

  /** Stores the session of a successful login and opens the next page. Returns false when the member's data couldn't be loaded. */
  const completeLogin = async (result: LoginResult, way: LoginWay = {}): Promise<boolean> => {
    useStore().login({ ...result, loginTime: Math.floor(Date.now() / 1000) * 1000 })
    storage.set('kvr_login_time', Date.now())
    if (way.clearsStoreId) clearRegisterStoreId()
    if (way.countsRegistration && result.reg) void kvrStatEvent({ behaviorType: 'reg' })
    const u = storage.get<string | number>('u')
    if (u && !way.sendsSpreader) void thankPromoter(u)
    if (!await saveUserInfo()) return false
    if (way.sendsSpreader) storage.remove('u')
    move(way.goOn ?? loginGoPage)
    return true
  }

  /** Opens the page that binds a phone number, for accounts without one. */
  const bindMobileFirst = (u: string | undefined) => {
    msg(L('请绑定手机号'))
    move(() => openPage('/pages/public/bindMobile', { u, type: 'u' }), 2000)
  }
  return { completeLogin, bindMobileFirst }
}

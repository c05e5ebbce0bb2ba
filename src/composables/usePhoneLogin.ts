import { AnswerState } from '@/api/codes/answer'
import type { LoginResult } from '@/api/frontLogin'
import { useBusy } from '@/composables/useBusy'
import { useLogin } from '@/composables/useLogin'
import { openPage, storage, useIsLeft, useMove, usePage } from '@/shell'
import { L, percentDecode } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/**
 * Id of the promoter whose link or code the user has opened. Taken from the link (`u`), else from the phone's storage, else from the scanned
 * code (`scene`). The code may also contain a store's id, which is then stored.
 */
export const readSpreader = ({ u, scene }: Record<string, string | undefined>): string | number | undefined => {
  const known = u ? percentDecode(u) : storage.get<string>('u')
  if (known) return known
  const [spreader, storeId] = percentDecode(scene, 2).split(',')
  if (storeId) storage.set('storeId', storeId)
  return Number(spreader) || undefined
}

/** Shared by the login buttons for WeChat and Apple: only one login at a time, from the tap to the server's response. */
export const usePhoneLogin = () => {
  const { query } = usePage()
  const { completeLogin, bindMobileFirst } = useLogin()
  const move = useMove()
  const isLeft = useIsLeft()
  const { isBusy: logining, run } = useBusy(L('正在请求...'))
  const fromScan = query.scanCode !== undefined
  const spreaderKey = readSpreader(query)

  const finish = async ({ state, msg: text, data }: Answer<LoginResult>, binding: Record<string, string>, clearsStoreId: boolean) => {
    if (state === AnswerState.PhoneNeeded) {
      bindMobileFirst(data.u)
    } else if (state !== 200) {
      msg(text)
    } else if (data.redirect !== undefined) {
      storage.set('kvr_login_time', Date.now())
      move(() => openPage('/pages/public/bindMobile', { code: data.bindKey, ...binding, spreaderKey }))
    } else {
      await completeLogin(data, { clearsStoreId })
    }
  }

  /** Sets the page that opens after the login. If the user has scanned a computer's login code, this is the page that confirms the code. */
  const returnToScan = () => {
    if (fromScan) storage.set('fromurl', { url: '/pages/public/codeLogin' })
  }
  return { logining, run, isLeft, finish, returnToScan }
}

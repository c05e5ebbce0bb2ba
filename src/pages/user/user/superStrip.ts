import { SuperState } from '@/store'
import { L } from '@/utils/base'
import { expirationDay } from '@/utils/common'

/** Texts about the paid membership. */
export const superStrip = (isSuper: SuperState | undefined, name: string, superExpirationTime?: string) => {
  switch (isSuper) {
    case SuperState.Active: return { look: '', title: name, line: `${expirationDay(superExpirationTime) ?? ''}${L('到期')}`, button: L('查看权益') }
    case SuperState.Expired: return { look: '_off', title: `${name}${L('已到期')}`, button: L('立即续费') }
    default: return { look: '', title: `${L('开通')}${name}`, button: L('立即开通') }
  }
}

import { L } from '@/utils/base'
import { expirationDay } from '@/utils/common'

/** Texts about the paid membership. `isSuper`: 1 active, 2 expired, else never bought. */
export const superStrip = (isSuper: number | string | undefined, name: string, superExpirationTime?: string) => {
  switch (Number(isSuper)) {
    case 1: return { look: '', title: name, line: `${expirationDay(superExpirationTime) ?? ''}${L('到期')}`, button: L('查看权益') }
    case 2: return { look: '_off', title: `${name}${L('已到期')}`, button: L('立即续费') }
    default: return { look: '', title: `${L('开通')}${name}`, button: L('立即开通') }
  }
}

import type { Endpoints } from '../answer'
import type { Mall } from '../mall'
import { settings } from '../seed/settings'

declare module '../mall' {
  interface Mall {
    /** All settings by name: `mall.settings.o2o_is_enable = '0'`. */
    settings: Record<string, string>
  }
}

export const seed = (mall: Mall) => void (mall.settings = { ...settings })

const isPicture = (value: string) => /^\/(images|mobile)\//.test(value)

/** Returns a row for each requested name, in this order. Unknown names get an empty value. */
const rows = ({ mall, data }: { mall: Mall, data: Record<string, string> }) =>
  (data.str ?? '').split(',').map((name) => {
    const value = mall.settings[name] ?? ''
    return { name, value, imageUrl: isPicture(value) ? value : '' }
  })

export const endpoints: Endpoints = {
  'GET v3/system/front/setting/getSettings': ({ mall, data }) => (data.names ?? '').split(',').map((name) => mall.settings[name] ?? ''),
  'GET v3/system/seller/setting/getSettingList': rows,
  'GET v3/member/front/memberSetting/getSettingList': rows,
  'GET v3/video/front/video/setting/getSettingList': rows,
}

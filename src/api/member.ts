import { request } from '@/utils/request'

export interface SettingRow {
  name: string
  value: string
  /** Set for settings that are a picture. */
  imageUrl?: string
}

/** The member area's settings; the n-th row answers the n-th name. */
export const memberSettings = (names: string[]) =>
  request<SettingRow[]>({ url: 'v3/member/front/memberSetting/getSettingList', data: { str: names.join() } })

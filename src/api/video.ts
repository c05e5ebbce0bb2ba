import type { SettingRow } from '@/api/member'
import { request } from '@/utils/request'

/** Whoever publishes works or lives. */
export interface Author {
  /** 1 may go live. */
  liveState: number
  /** 1 a member, 2 a store's author. */
  roleType: number
}

/** Without an id the member's own profile. */
export const authorPage = (authorId?: number | string) =>
  request<Author>({ url: 'v3/video/front/video/author/personPage', data: { authorId } })

/** The settings of works and lives, each by its name. */
export const videoSettings = (names: string[]) =>
  request<SettingRow[]>({ url: 'v3/video/front/video/setting/getSettingList', data: { str: names.join() } })

/** Counts that a work has led to a goods. */
export const updateGoodsClickNum = (videoId: number | string, goodsId: number | string) =>
  request({ url: 'v3/video/front/video/updateGoodsClickNum', method: 'POST', data: { videoId, goodsId } })

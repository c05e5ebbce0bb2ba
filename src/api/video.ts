import type { SettingRow } from '@/api/member'
import { request, requestList } from '@/utils/request'

/** The settings of works and lives, each by its name. */
export const videoSettings = (names: string[]) =>
  requestList<SettingRow>({ url: 'v3/video/front/video/setting/getSettingList', data: { str: names.join() } })

/** Counts that a work has led to a goods. */
export const updateGoodsClickNum = (videoId: number | string, goodsId: number | string) =>
  request({ url: 'v3/video/front/video/updateGoodsClickNum', method: 'POST', data: { videoId, goodsId } })

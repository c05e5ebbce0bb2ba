import type { SettingRow } from '@/api/member'
import { act, askList } from '@/utils/request'

/** The settings of works and lives, each by its name. */
export const videoSettings = (names: string[]) =>
  askList<SettingRow>({ url: 'v3/video/front/video/setting/getSettingList', data: { str: names.join() } })

/** Counts that a work has led to a goods. */
export const updateGoodsClickNum = (videoId: number | string, goodsId: number | string) =>
  act({ url: 'v3/video/front/video/updateGoodsClickNum', data: { videoId, goodsId } })

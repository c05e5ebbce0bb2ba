import type { SettingRow } from '@/api/member'
import { act, askList } from '@/utils/request'

/** The settings of works and lives by their names, empty where one isn't set. */
export const videoSettings = async <Name extends string>(...names: Name[]) => {
  const answer = await askList<SettingRow>({ url: 'v3/video/front/video/setting/getSettingList', data: { str: names.join() } })
  const valueOf = (name: Name) => answer.data?.find((row) => row.name === name)?.value ?? ''
  return { ...answer, data: Object.fromEntries(names.map((name) => [name, valueOf(name)])) as Record<Name, string> }
}

/** Counts that a work has led to a goods. */
export const updateGoodsClickNum = (videoId: number | string, goodsId: number | string) =>
  act({ url: 'v3/video/front/video/updateGoodsClickNum', data: { videoId, goodsId } })

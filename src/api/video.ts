import type { SettingRow } from '@/api/member'
import { act, askList } from '@/utils/request'

/** Settings of works and live streams, by name; empty if not set. */
export const videoSettings = async <Name extends string>(...names: Name[]) => {
  const answer = await askList<SettingRow>({ url: 'v3/video/front/video/setting/getSettingList', data: { str: names.join() } })
  const valueOf = (name: Name) => answer.data?.find((row) => row.name === name)?.value ?? ''
  return { ...answer, data: Object.fromEntries(names.map((name) => [name, valueOf(name)])) as Record<Name, string> }
}

/** Counts a click from a work to its goods. */
export const updateGoodsClickNum = (videoId: number | string, goodsId: number | string) =>
  act({ url: 'v3/video/front/video/updateGoodsClickNum', data: { videoId, goodsId } })

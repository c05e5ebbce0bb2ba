import { regionList } from '@/api/system'
import { storage } from '@/shell'
import { PlaceError } from '../locate'

/** A province, city or county with its six-digit code. */
export interface RegionEntry { text: string, value: string, children: RegionEntry[] }

type Source = Partial<Omit<RegionEntry, 'children'>> & { regionName?: string, regionCode?: string | number, children?: Source[] }

const entryOf = ({ regionName, text = '', regionCode, value = '', children }: Source): RegionEntry =>
  ({ text: regionName ?? text, value: String(regionCode ?? value).slice(0, 6), children: (children ?? []).map(entryOf) })

/** The country's regions, loaded once and then kept on the phone. */
export const regionTree = async (): Promise<RegionEntry[]> => {
  const kept = storage.get<RegionEntry[]>('city-chin')
  if (Array.isArray(kept) && kept.length) return kept
  const { state, msg: text, data } = await regionList()
  if (state !== 200 || !data.length) throw new PlaceError(state !== 200 && text || '行政区数据加载失败')
  const tree = data.map(entryOf)
  storage.set('city-chin', tree)
  return tree
}

import { storage, type Query } from '@/shell'

/** What the page was opened with. */
export interface Entry {
  /** Not a number when there is none. */
  live_id: number
  label_id: string
  /** "LIVE_LIST" and "HOME_CAROUSEL" lead on through the list that the viewer came from. */
  enterSource: string
  sourceQueueToken: string
  shopType: number
}

/** Reads the query; a shared link's values lie in the storage, for one opening. */
export const readEntry = (query: Partial<Query>): Entry => {
  const shared = storage.get('liveDataBoll') === true && storage.get<Query>('liveData') || {}
  storage.set('liveDataBoll', false)
  if (query.storeId && !storage.get('storeId')) storage.set('storeId', query.storeId)
  return {
    live_id: Number(query.live_id || shared.live_id || shared.liveId || NaN),
    label_id: query.label_id || query.labelId || shared.label_id || shared.labelId || '',
    enterSource: query.enterSource ?? '',
    sourceQueueToken: query.sourceQueueToken ?? '',
    shopType: Number(query.shopType) || 0,
  }
}

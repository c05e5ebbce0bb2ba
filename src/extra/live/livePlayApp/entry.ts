import { storage, type Query } from '@/shell'

/** Parameters that the page was opened with. */
export interface Entry {
  /** NaN if missing. */
  live_id: number
  label_id: string
  /** List that the viewer came from. With "LIVE_LIST" and "HOME_CAROUSEL", swiping continues through that list. */
  enterSource: string
  sourceQueueToken: string
  shopType: number
}

/** Reads the page's query. After a tap on a shared link, missing values are taken from the phone's storage, but only once. */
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

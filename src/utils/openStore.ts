import { openPage } from '@/shell'

type Id = number | string | undefined

/** Opens a store's home; same-city stores, those of type 2, have one of their own. */
export const openStore = (storeId: Id, shopType: Id) => Number(shopType) === 2
  ? openPage('/extra/o2o/store/index', { storeId })
  : openPage('/standard/store/shopHomePage', { vid: storeId })

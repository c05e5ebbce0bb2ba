import { openPage } from '@/shell'

type Id = number | string | undefined

/** Opens a store's home page; same-city stores (type 2) have a different one. */
export const openStore = (storeId: Id, shopType: Id) => Number(shopType) === 2
  ? openPage('/extra/o2o/store/index', { storeId })
  : openPage('/standard/store/shopHomePage', { vid: storeId })

import { ShopType } from '@/api/codes/goods'
import { openPage } from '@/shell'

type Id = number | string | undefined

/** Opens a store's home page; same-city stores have a different one. `mType`: delivery method that its cart begins with (1 delivery, 2 pickup). */
export const openStore = (storeId: Id, shopType: ShopType | undefined, mType?: 1 | 2) => shopType === ShopType.SameCity
  ? openPage('/extra/o2o/store/index', { storeId, mType })
  : openPage('/standard/store/shopHomePage', { vid: storeId })

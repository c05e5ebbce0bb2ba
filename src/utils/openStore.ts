import { ShopType } from '@/api/codes/goods'
import { openPage } from '@/shell'

type Id = number | string | undefined

/** Opens a store's home page; same-city stores have a different one. */
export const openStore = (storeId: Id, shopType: ShopType | undefined) => shopType === ShopType.SameCity
  ? openPage('/extra/o2o/store/index', { storeId })
  : openPage('/standard/store/shopHomePage', { vid: storeId })

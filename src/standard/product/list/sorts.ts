import { GoodsSort } from '@/api/goods'
import { StoreSort } from '@/api/seller'

/** Sort codes with their texts. */
export const goodsSorts: [code: number, text: string][] = [
  [GoodsSort.Default, '综合排序'],
  [GoodsSort.Popularity, '人气排序从高到低'],
  [GoodsSort.PriceDown, '价格排序从高到低'],
  [GoodsSort.PriceUp, '价格排序从低到高'],
]
export const nearbySorts: typeof goodsSorts = [
  [StoreSort.Default, '综合排序'],
  [StoreSort.DeliveryMinimum, '起送价最低'],
  [StoreSort.PickupMinimum, '自提限额最低'],
  [StoreSort.WorstRated, '评分最低'],
  [StoreSort.BestRated, '评分最高'],
  [StoreSort.Distance, '距离最近'],
]
/** Used instead of a sort code while the tab with stores is selected, because stores can't be sorted. */
export const ofStores = 2

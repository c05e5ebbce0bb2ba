/** Sort codes with their texts. Nearby stores have sort codes of their own. */
export const goodsSorts: [code: number, text: string][] = [
  [0, '综合排序'],
  [5, '人气排序从高到低'],
  [4, '价格排序从高到低'],
  [3, '价格排序从低到高'],
]
export const nearbySorts: typeof goodsSorts = [
  [0, '综合排序'],
  [5, '起送价最低'],
  [6, '自提限额最低'],
  [4, '评分最低'],
  [3, '评分最高'],
  [1, '距离最近'],
]
export const bySales = 1
export const byDistance = 1
/** Takes the place of a sort code while the stores' tab is selected. */
export const ofStores = 2

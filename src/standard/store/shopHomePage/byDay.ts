import type { NewGoodsRow } from '@/api/goods'

interface GoodsDay { onLineTime: string, goodsVOList: NewGoodsRow[] }

/** The goods by the day that they went on sale, in the order in which the days come first. */
export const byDay = (rows: NewGoodsRow[]): GoodsDay[] => {
  const days = new Map<string, NewGoodsRow[]>()
  for (const row of rows) {
    const [day = ''] = row.onlineTime.split(' ')
    days.set(day, [...days.get(day) ?? [], row])
  }
  return [...days].map(([onLineTime, goodsVOList]) => ({ onLineTime, goodsVOList }))
}

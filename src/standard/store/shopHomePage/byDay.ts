import type { NewGoodsRow } from '@/api/goods'

interface GoodsDay { onLineTime: string, goodsVOList: NewGoodsRow[] }

/** Groups the goods by the day on which they went on sale, and keeps the order of the days. */
export const byDay = (rows: NewGoodsRow[]): GoodsDay[] => {
  const days = new Map<string, NewGoodsRow[]>()
  for (const row of rows) {
    const [day = ''] = row.onlineTime.split(' ')
    days.set(day, [...days.get(day) ?? [], row])
  }
  return [...days].map(([onLineTime, goodsVOList]) => ({ onLineTime, goodsVOList }))
}

import { SpreaderSort } from '@/api/spreader'

/** Sort tabs with their codes. A tab with two codes switches between ascending and descending. */
export const sortTabs: { text: string, codes: [SpreaderSort, SpreaderSort?] }[] = [
  { text: '综合', codes: [SpreaderSort.Default] },
  { text: '销量', codes: [SpreaderSort.Sales] },
  { text: '价格', codes: [SpreaderSort.PriceUp, SpreaderSort.PriceDown] },
  { text: '佣金', codes: [SpreaderSort.CommissionUp, SpreaderSort.CommissionDown] },
]

/** Sort code after a tap on a tab. Price and commission share one direction; each tap on either of them reverses it. */
export const sortOf = (tab: number, isRotate: boolean) => {
  const [up, down] = sortTabs[tab]!.codes
  return down ? { sort: isRotate ? up : down, isRotate: !isRotate } : { sort: up, isRotate }
}

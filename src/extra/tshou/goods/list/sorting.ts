export const sortTabs = ['综合', '销量', '价格', '佣金']

/** What a tap on a tab asks for. Price and commission share one direction, which every tap on either of them turns. */
export const sortOf = (tab: number, isRotate: boolean) => {
  if (tab < 2) return { sort: tab, isRotate }
  return { sort: 2 * tab - 2 + Number(!isRotate), isRotate: !isRotate }
}

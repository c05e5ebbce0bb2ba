export const sortTabs = ['综合', '销量', '价格', '佣金']

/** Sort code after a tap on a tab. Price and commission share one direction; each tap on either of them reverses it. */
export const sortOf = (tab: number, isRotate: boolean) => {
  if (tab < 2) return { sort: tab, isRotate }
  return { sort: 2 * tab - 2 + Number(!isRotate), isRotate: !isRotate }
}

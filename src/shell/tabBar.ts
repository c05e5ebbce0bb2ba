import { reactive } from 'vue'

export interface TabItem {
  /** Path of the tab's page, with a leading "/". */
  path: string
  text: string
  iconPath: string
  selectedIconPath: string
  badge?: string
}

export const tabBar = reactive({
  isShown: true,
  color: '#333',
  selectedColor: '',
  items: [] as TabItem[],
})

export const setTabBadge = (index: number, text: string) => {
  if (tabBar.items[index]) tabBar.items[index].badge = text
}
export const removeTabBadge = (index: number) => {
  if (tabBar.items[index]) tabBar.items[index].badge = undefined
}
export const showTabBar = () => void (tabBar.isShown = true)
export const hideTabBar = () => void (tabBar.isShown = false)
export const setTabBarStyle = (style: { color?: string, selectedColor?: string }) => Object.assign(tabBar, style)
/** Changes a tab. An empty icon path keeps the current icon. */
export const setTabBarItem = (index: number, item: Partial<Pick<TabItem, 'text' | 'iconPath' | 'selectedIconPath'>>) => {
  const target = tabBar.items[index]
  if (!target) throw new Error(`There is no tab ${index}`)
  Object.assign(target, Object.fromEntries(Object.entries(item).filter(([, value]) => value)))
}

import { defineStore } from 'pinia'
import { computed } from 'vue'
import { events } from '@/shell'
import { useStore, type MenuRow } from '.'

/** What the logged-in seller may open and do in the store's back-office. */
export const useShopPermission = defineStore('shopPermission', () => {
  const store = useStore()
  const getResouceList = computed<MenuRow[]>(() => store.isSeller && store.userInfo.resourceList || [])

  /** Actions found once stay granted until the identity changes. */
  const cacheValue = new Set<string>()
  const clearCache = () => cacheValue.clear()

  /** A menu alone answers its row; with an action it says whether that is granted, null without such a menu. */
  function queryPer(menu: string): MenuRow | undefined
  function queryPer(menu: string, action: string): boolean | null
  function queryPer(menu: string, action?: string) {
    if (!menu) return null
    const row = getResouceList.value.find(({ frontPath }) => frontPath === `/${menu}`)
    if (!action) return row
    if (!row?.children?.length) return null

    const key = `${menu}/${action}`
    const isGranted = cacheValue.has(key) || row.children.some(({ frontPath }) => frontPath.split(`/${menu}/`)[1] === action)
    if (isGranted) cacheValue.add(key)
    return isGranted
  }

  return { getResouceList, queryPer, clearCache }
})

for (const change of ['session:switched', 'session:ended'] as const) {
  events.on(change, () => useShopPermission().clearCache())
}

import { defineStore } from 'pinia'
import { computed } from 'vue'
import { events } from '@/shell'
import { useStore, type MenuRow } from '.'

/** Permissions of the logged-in seller: menus and actions of the store's back-office. */
export const useShopPermission = defineStore('shopPermission', () => {
  const store = useStore()
  const getResouceList = computed<MenuRow[]>(() => store.isSeller && store.userInfo.resourceList || [])

  /** Granted actions, kept until the user logs out or switches the role. */
  const cacheValue = new Set<string>()
  const clearCache = () => cacheValue.clear()

  /** Without `action`, returns the menu's row. With `action`, returns whether the seller may carry it out, or null if the menu has no actions. */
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

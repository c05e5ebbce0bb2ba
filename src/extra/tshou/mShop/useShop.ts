import { ref } from 'vue'
import type { Id } from '@/api/goods'
import { spreaderStore, spreaderStoreGoods } from '@/api/spreader'
import { useAnswer } from '@/composables/useAnswer'
import { usePagedList } from '@/composables/usePagedList'
import { msg } from '@/utils/common'

/** A promoter's shop and its goods: the member's own, or that of the promoter whose key is given. */
export const useShop = (spreaderMemberId?: Id) => {
  /** 1: the shop's goods, 2: the ranking of promoted goods. */
  const navIdx = ref(1)
  const authoState = ref(true)

  const { data: mShop, load: getShop } = useAnswer(() => spreaderStore(spreaderMemberId), {
    onRefused: ({ state: code, msg: text }) => {
      authoState.value = code !== 269
      msg(text)
    },
  })
  const { rows: shopGoods, state, isEmpty, loadMore, reload, restart } = usePagedList(
    ({ current }) => spreaderStoreGoods({ current, queryType: navIdx.value, spreaderMemberId }),
  )
  void getShop()

  /** Reloads shop and goods, and keeps the scroll position. */
  const renew = () => Promise.all([getShop(), reload()])
  const changeNav = (tab: number) => {
    navIdx.value = tab
    void restart(true)
  }
  return { mShop, navIdx, authoState, shopGoods, state, isEmpty, loadMore, getShop, renew, changeNav }
}

import { ref } from 'vue'
import { AnswerState } from '@/api/codes/answer'
import type { Id } from '@/api/goods'
import { spreaderStore, spreaderStoreGoods, ShopListType } from '@/api/spreader'
import { useAnswer } from '@/composables/useAnswer'
import { usePagedList } from '@/composables/usePagedList'
import { msg } from '@/utils/common'

/** A promoter's shop and its goods. Without a promoter's key, the member's own shop. */
export const useShop = (spreaderMemberId?: Id) => {
  const navIdx = ref<ShopListType>(ShopListType.Shop)
  const authoState = ref(true)

  const { data: mShop, load: getShop } = useAnswer(() => spreaderStore(spreaderMemberId), {
    onRefused: ({ state: code, msg: text }) => {
      authoState.value = code !== AnswerState.NotPromoter
      msg(text)
    },
  })
  const { rows: shopGoods, state, isEmpty, loadMore, reload, restart } = usePagedList(
    ({ current }) => spreaderStoreGoods({ current, queryType: navIdx.value, spreaderMemberId }),
  )
  void getShop()

  /** Reloads shop and goods, and keeps the scroll position. */
  const renew = () => Promise.all([getShop(), reload()])
  const changeNav = (tab: ShopListType) => {
    navIdx.value = tab
    void restart(true)
  }
  return { mShop, navIdx, authoState, shopGoods, state, isEmpty, loadMore, getShop, renew, changeNav }
}

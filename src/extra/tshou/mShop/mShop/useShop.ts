import { ref, shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { spreaderStore, spreaderStoreGoods, type SpreaderStore } from '@/api/spreader'
import { usePagedList } from '@/composables/usePagedList'
import { msg } from '@/utils/common'

/** A promoter's shop and its goods: the member's own, or that of the promoter whose key is given. */
export const useShop = (spreaderMemberId?: Id) => {
  const mShop = shallowRef<SpreaderStore>()
  /** 1 what it holds, 2 what was promoted best. */
  const navIdx = ref(1)
  const authoState = ref(true)
  let question = 0

  const { rows: shopGoods, state, isEmpty, loadMore, refresh, reload } = usePagedList(
    ({ current }) => spreaderStoreGoods({ current, queryType: navIdx.value, spreaderMemberId }),
    { immediate: false },
  )

  /** The shop, and then its goods. */
  const getShop = async (readGoods = refresh) => {
    const mine = ++question
    const answer = await spreaderStore(spreaderMemberId).catch(() => undefined)
    if (mine !== question) return
    if (answer?.state === 200) mShop.value = answer.data
    else if (Number(answer?.state) === 269) {
      authoState.value = false
      msg(answer!.msg)
    }
    await readGoods()
  }
  /** Takes a goods out of the list. The pages to come have moved up by it. */
  const drop = (productId: Id) => {
    if (mShop.value) mShop.value = { ...mShop.value, goodsNumber: mShop.value.goodsNumber - 1 }
    shopGoods.value = shopGoods.value.filter((goods) => goods.productId !== productId)
    if (state.value !== 'no_more_data') void reload()
  }
  /** After something may have changed; the place on the screen stays. */
  const renew = () => getShop(reload)
  const changeNav = (tab: number) => {
    navIdx.value = tab
    void getShop()
  }
  void getShop()
  return { mShop, navIdx, authoState, shopGoods, state, isEmpty, loadMore, getShop, renew, changeNav, drop }
}

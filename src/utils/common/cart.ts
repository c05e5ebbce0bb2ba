import { cartNum } from '@/api/business'
import { removeTabBadge, setTabBadge } from '@/shell'
import { useStore } from '@/store'
import { guestCart, guestLines } from '../base/guestCart'
import { getCurLanguage as L } from '../base/language'
import { settleHandover } from '../guestHandover'

const cartTab = 3

const memberCount = async () => {
  await settleHandover()
  const answers = await Promise.all([cartNum('normal'), cartNum('o2o')]).catch(() => [])
  if (!answers.length || answers.some(({ state }) => state !== 200)) throw new Error(L('购物车数量获取异常'))
  return answers.reduce((sum, { data }) => sum + Number(data), 0)
}

const guestCount = () => guestLines(guestCart('o2o')).length + guestLines(guestCart('normal')).length

/** The number on the cart tab; none for an empty cart. */
export const showCartNum = (count: number) => {
  if (count > 0) setTabBadge(cartTab, String(count))
  else removeTabBadge(cartTab)
}

const countCart = async () => {
  const count = useStore().hasLogin ? await memberCount() : guestCount()
  showCartNum(count)
  return count
}

let counting: Promise<number> | undefined
/** Counts the lines of both carts and shows the number on the cart tab. Rejects when the mall doesn't tell it. Who asks at the same moment shares the answer. */
export const getCartNum = (): Promise<number> => {
  if (!counting) queueMicrotask(() => void (counting = undefined))
  return counting ??= countCart()
}

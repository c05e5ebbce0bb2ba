import { cartNum } from '@/api/business'
import { removeTabBadge, setTabBadge } from '@/shell'
import { useStore } from '@/store'
import { guestCart, guestLines } from '../base/guestCart'
import { settleHandover } from '../guestHandover'

const cartTab = 3

const memberCount = async () => {
  await settleHandover()
  const answers = await Promise.all([cartNum('normal'), cartNum('o2o')]).catch(() => [])
  const isTold = answers.length && answers.every(({ state }) => state === 200)
  return isTold ? answers.reduce((sum, { data }) => sum + Number(data), 0) : undefined
}

const guestCount = () => guestLines(guestCart('o2o')).length + guestLines(guestCart('normal')).length

/** The number on the cart tab; none for an empty cart. */
export const showCartNum = (count: number) => {
  if (count > 0) setTabBadge(cartTab, String(count))
  else removeTabBadge(cartTab)
}

let counting: Promise<number | undefined> | undefined
let newest: typeof counting
let turn = 0

const countCart = async () => {
  const mine = ++turn
  const count = useStore().hasLogin ? await memberCount() : guestCount()
  // A newer count has begun: its result is the right one.
  if (mine !== turn) return newest
  if (count !== undefined) showCartNum(count)
  return count
}

/** Shows the number of lines in both carts on the cart tab, and returns it. After an error the tab stays as it is, and the result is undefined. */
export const getCartNum = (): Promise<number | undefined> => {
  if (!counting) queueMicrotask(() => void (counting = undefined))
  return counting ??= newest = countCart()
}

import * as business from '@/api/business'
import { msg } from '@/utils/common'

type Id = number | string

/**
 * Which of the goods aren't sent to an address: all of them are unless `state` is 15.
 * Without goods of a direct purchase it is about the ticked ones of the cart that `more` names.
 */
export const checkSaleArea = async (addressId: Id | undefined, goods?: { productId: Id, number: Id }, more: business.CartPart = {}) => {
  const products = goods && { products: `${goods.productId}-${goods.number}` }
  const { data } = await business.checkSaleArea({ addressId, ...more, ...products })
  return { productList: data?.productList ?? [], state: data?.state ?? 0, stateValue: data?.stateValue ?? '' }
}

/** Unticks lines of the cart, named by their ids with commas between them: 1 when it is done. */
export const unCheckCartId = async (cartIds: string, more: business.CartPart = {}): Promise<0 | 1> => {
  const { state, msg: text } = await business.checkedCarts({ cartIds, checked: 0, ...more })
  if (state === 200) return 1
  msg(text, 'error')
  return 0
}

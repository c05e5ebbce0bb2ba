import { checkedCarts, checkSaleArea as askSaleArea, type CartPart, type OrderCheckException } from '@/api/business'
import type { Id } from '@/api/goods'
import { msg } from '@/utils/common'

/** The goods that aren't sent to an address: `state` 15. `goods` is a product bought now; a cart's part is named in its place. */
export const checkSaleArea = async (
  addressId: Id, goods?: { productId?: Id, number: Id }, part: CartPart = {},
): Promise<Required<Pick<OrderCheckException, 'state' | 'stateValue' | 'productList'>>> => {
  const { data } = await askSaleArea({ addressId, ...part, products: goods && `${goods.productId}-${goods.number}` })
  return { productList: data?.productList ?? [], state: Number(data?.state ?? 0), stateValue: data?.stateValue ?? '' }
}

/** Takes lines of the cart out of what is ordered; tells whether that went well. */
export const unCheckCartId = async (cartIds: string, part: CartPart = {}): Promise<0 | 1> => {
  const { state, msg: text } = await checkedCarts({ cartIds, checked: 0, ...part })
  if (state === 200) return 1
  msg(text, 'error')
  return 0
}

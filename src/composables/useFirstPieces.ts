import { reactive } from 'vue'
import type { Id } from '@/api/goods'

/**
 * Adds goods that the cart doesn't hold yet, one piece per tap. The first piece is sent at once; pieces tapped during that request are
 * sent together after it. `add` resolves to whether the server has accepted the pieces.
 */
export const useFirstPieces = <Goods extends { goodsId?: Id, gid?: Id }>(add: (goods: Goods, number: number) => Promise<boolean>) => {
  const coming = reactive(new Map<string, number>())
  const turns = new Map<string, Promise<void>>()
  const keyOf = ({ goodsId, gid }: Goods) => String(goodsId || gid)
  /** Number of tapped pieces that aren't in the cart yet. */
  const comingOf = (goods: Goods) => coming.get(keyOf(goods)) ?? 0

  const send = async (goods: Goods) => {
    try {
      for (let number = comingOf(goods); number; number = comingOf(goods)) {
        const isTaken = await add(goods, number)
        coming.set(keyOf(goods), isTaken ? comingOf(goods) - number : 0)
      }
    } finally {
      coming.delete(keyOf(goods))
    }
  }
  const addOne = (goods: Goods) => {
    const isFirst = !comingOf(goods)
    coming.set(keyOf(goods), comingOf(goods) + 1)
    if (isFirst) turns.set(keyOf(goods), send(goods))
  }
  /** Resolves when all added pieces of `goods` are sent to the server. Without `goods`, waits for the pieces of all goods. */
  const whenIn = async (goods?: Goods) => void await (goods ? turns.get(keyOf(goods)) : Promise.all(turns.values()))

  return { comingOf, addOne, whenIn }
}

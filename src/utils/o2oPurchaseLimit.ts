import { o2oCart, type Cart, type CartLine } from '@/api/business'
import { ShopType } from '@/api/codes/goods'
import { goodsLimits, goodsList, type GoodsRow, type Id, type PurchaseLimit } from '@/api/goods'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { linesOf } from '@/utils/cartLines'
import { msg } from '@/utils/common'

type LimitedGoods = PurchaseLimit & { goodsId?: Id, productId?: Id, defaultProductId?: Id }

const isGiven = (value: unknown) => value !== undefined && value !== null
export const isSameCity = ({ shopType }: PurchaseLimit) => shopType === ShopType.SameCity
const hasLimits = ({ singleOrderLimitNum, memberLimitNum }: PurchaseLimit) => isGiven(singleOrderLimitNum) || isGiven(memberLimitNum)

/** Highest number of pieces that the buyer can buy now. Infinity: no limit. */
export const effectiveLimit = (goods: PurchaseLimit): number => {
  const bounds = [Infinity]
  const { singleOrderLimitNum: perOrder = 0, memberLimitNum: perMember = 0, memberLimitUsedNum: used = 0, memberLimitRemainNum: remain } = goods
  if (perOrder > 0) bounds.push(perOrder)
  if (perMember > 0) bounds.push(Math.max(0, remain ?? perMember - used))
  return Math.min(...bounds)
}

/** Key for purchase limits and for quantities in the cart. All products of the same goods share one key, because the limit applies to them together. */
export const getO2oGoodsCartKey = ({ goodsId, productId, defaultProductId }: LimitedGoods) =>
  String(goodsId || productId || defaultProductId || '')

/** Pieces of each goods in a cart, by the goods' key. */
export const countPieces = (cart: Cart | undefined, isCounted: (line: CartLine) => boolean = () => true) => {
  const counts: Record<string, number> = {}
  for (const line of linesOf(cart).filter(isCounted)) {
    const key = getO2oGoodsCartKey(line)
    if (key) counts[key] = (counts[key] ?? 0) + line.buyNum
  }
  return counts
}

/** Cached limits and cart counts of one login session. */
const newMemory = (session: number) => ({
  session,
  limits: new Map<string, PurchaseLimit>(),
  lookups: new Map<string, Promise<PurchaseLimit>>(),
  counts: {} as Record<string, number>,
  /** When the counts were last correct; 0 makes the next check read the cart again. */
  countedAt: 0,
  reading: undefined as Promise<void> | undefined,
})
type Memory = ReturnType<typeof newMemory>

let latest = newMemory(0)
const remember = (): Memory => {
  const { loginSessionVersion } = useStore()
  if (latest.session !== loginSessionVersion) latest = newMemory(loginSessionVersion)
  return latest
}

const isFresh = ({ countedAt }: Memory) => countedAt > 0 && Date.now() - countedAt < 1000

const readLimits = async (memory: Memory, key: string, productId: Id): Promise<PurchaseLimit> => {
  try {
    const { state, data } = await goodsLimits(productId)
    const { shopType, singleOrderLimitNum, memberLimitNum, memberLimitUsedNum, memberLimitRemainNum } = data ?? {}
    const limits = state === 200
      ? { ...isGiven(shopType) && { shopType }, singleOrderLimitNum, memberLimitNum, memberLimitUsedNum, memberLimitRemainNum }
      : {}
    memory.limits.set(key, limits)
    return limits
  } catch {
    return {}
  } finally {
    memory.lookups.delete(key)
  }
}

const withLimits = async (memory: Memory, goods: LimitedGoods): Promise<LimitedGoods> => {
  const productId = goods.productId || goods.defaultProductId
  if (!isSameCity(goods) || hasLimits(goods)) return goods
  const key = getO2oGoodsCartKey(goods)
  const known = memory.limits.get(key)
  if (known) return { ...goods, ...known }
  if (!productId) return goods
  const lookup = memory.lookups.get(key) ?? readLimits(memory, key, productId)
  memory.lookups.set(key, lookup)
  return { ...goods, ...await lookup }
}

const readCart = async (memory: Memory) => {
  try {
    const { state, data } = await o2oCart()
    if (state !== 200) return
    memory.counts = countPieces(data)
    memory.countedAt = Date.now()
  } catch {
    // Ignored: the server checks the limit again when the goods is added.
  } finally {
    memory.reading = undefined
  }
}

/** Whether `count` more pieces would exceed the goods' limit; the user then sees a message. */
export const preventO2oCartAdd = async (goods: LimitedGoods, count = 1): Promise<boolean> => {
  const memory = remember()
  const limited = await withLimits(memory, goods)
  if (!isSameCity(limited) || effectiveLimit(limited) === Infinity) return false
  if (!isFresh(memory)) await (memory.reading ??= readCart(memory))
  const key = getO2oGoodsCartKey(limited)
  const isWithin = (limits: PurchaseLimit) => (memory.counts[key] ?? 0) + count <= effectiveLimit(limits)
  if (isWithin(limited)) return false
  // The member may have cancelled an order since the limit was read, and can then buy these pieces again.
  const productId = limited.productId || limited.defaultProductId
  if (limited.memberLimitNum && productId && isWithin({ ...limited, ...await readLimits(memory, key, productId) })) return false
  msg(L('超过购买上限'))
  return true
}

/** Updates the counts after the server has accepted an addition. */
export const recordO2oCartAdded = (goods: LimitedGoods, count = 1) => {
  const memory = remember()
  const key = getO2oGoodsCartKey(goods)
  if (!isSameCity(goods) || !key || !isFresh(memory)) return
  memory.counts[key] = (memory.counts[key] ?? 0) + count
  memory.countedAt = Date.now()
}

/** Makes the next addition read the cart again. */
export const invalidateO2oCartQuantityCache = () => {
  remember().countedAt = 0
}

/** Adds missing purchase limits to the same-city goods of a list, in place. Never rejects. */
export const hydrateO2oPurchaseLimitInfo = async <Row extends Partial<GoodsRow>>(list: Row[] = []): Promise<Row[]> => {
  const open = list.filter((goods) => isSameCity(goods) && !hasLimits(goods))
  const ids = [...new Set(open.map(({ goodsId }) => String(goodsId ?? '')).filter(Boolean))]
  if (!ids.length) return list
  const answer = await goodsList({ current: 1, pageSize: ids.length, goodsIds: ids.join(), shopType: ShopType.SameCity }).catch(() => undefined)
  const rows = answer?.state === 200 && Array.isArray(answer.data?.list) ? answer.data.list : []
  for (const goods of open) {
    const row = rows.find(({ goodsId }) => String(goodsId) === String(goods.goodsId))
    if (!row) continue
    goods.purchaseLimitLabel = row.purchaseLimitLabel || ''
    goods.singleOrderLimitNum = row.singleOrderLimitNum ?? 0
    goods.memberLimitNum = row.memberLimitNum ?? 0
  }
  return list
}

import { PresaleType } from '@/api/business'
import { GoodsKind, GoodsState, type GoodsDetail, type GoodsProduct, type Money } from '@/api/goods'
import { ActivityState, SpellState } from '@/api/promotion'
import type { ActivityInfo } from '@/components/goodsPage/activity'
import { openingPrice, type PinButState } from '@/components/goodsPage/priceToSend'

/** Purpose of the spec popup: add to the cart, buy, buy alone, open a team or join a team. "" offers all buttons. */
export type PopupKind = 'add' | 'buy' | 'pinAlone' | 'pinLeague' | 'joinLeague' | ''
/** Action of a button in the spec popup. */
export type PurchaseAction = 'addCart' | 'buy' | 'aloneBuy'

/** All data that decides which buttons a goods page has. */
export interface Offer {
  goods: Pick<GoodsDetail, 'state' | 'isVirtualGoods' | 'goodsStock'>
  product: Pick<GoodsProduct, 'productStock'>
  activity: ActivityInfo
}

interface Button { text: string, price?: Money, look?: 'grey' | 'second' }
/** Opens the spec popup; disabled without a `kind`. */
export interface BarButton extends Button { kind?: PopupKind }
/** Disabled without an `action`. */
export interface PopupButton extends Button { action?: PurchaseAction }

const isOnSale = ({ state }: Offer['goods']) => state === GoodsState.OnSale
const isVirtual = ({ isVirtualGoods }: Offer['goods']) => isVirtualGoods !== GoodsKind.Physical

/** Text of the only button during a seckill, presale or ladder group. Group purchases have several buttons. */
const activityText = ({ secKillInfo, preSellInfo, ladderInfo }: ActivityInfo) => {
  if (secKillInfo?.state === ActivityState.Running) return '立即秒杀'
  if (preSellInfo && preSellInfo.pre_run !== ActivityState.Upcoming) return preSellInfo.type === PresaleType.Deposit ? '立即付定金' : '立即支付'
  return ladderInfo?.ladder_run === ActivityState.Running ? '立即付定金' : undefined
}
const runningGroup = ({ pinInfo }: ActivityInfo) => pinInfo?.state === SpellState.Running ? pinInfo : undefined

/** Buttons in the bar at the bottom of the page. */
export const barButtons = ({ goods, product, activity }: Offer): BarButton[] => {
  if (!isOnSale(goods)) return [{ text: '商品已下架', look: 'grey' }]
  const isSeckill = activity.secKillInfo?.state === ActivityState.Running
  const isSoldOut = !(isSeckill ? product.productStock : goods.goodsStock)
  if (isSoldOut) return [{ text: isSeckill ? '已抢完' : '库存不足', look: 'grey', kind: '' }]
  const text = activityText(activity)
  if (text) return [{ text, kind: '' }]
  const group = runningGroup(activity)
  if (group) {
    return [
      { text: '单独买', price: group.productPrice, look: 'second', kind: 'pinAlone' },
      { text: '去开团', price: openingPrice(group), kind: 'pinLeague' },
    ]
  }
  return isVirtual(goods)
    ? [{ text: '立即购买', kind: 'buy' }]
    : [{ text: '加入购物车', look: 'second', kind: 'add' }, { text: '立即购买', kind: 'buy' }]
}

/** The buttons of the spec popup, by how it was opened. */
export const popupButtons = ({ goods, product, activity }: Offer, mode: 'add' | 'buy' | '', pinButState: PinButState): PopupButton[] => {
  if (!isOnSale(goods)) return [{ text: '商品已下架', look: 'grey' }]
  const isSeckill = activity.secKillInfo?.state === ActivityState.Running
  if (!product.productStock) return [{ text: isSeckill ? '已抢完' : '库存不足', look: 'grey' }]
  const text = activityText(activity)
  if (text) return [{ text: text === '立即支付' ? '立即购买' : text, action: 'buy' }]

  const group = runningGroup(activity)
  if (group) {
    const alone: PopupButton = { text: '单独买', price: group.productPrice, action: 'aloneBuy' }
    const open: PopupButton = { text: '去开团', price: openingPrice(group), action: 'buy' }
    if (pinButState === 'open') return [open]
    if (pinButState === 'either') return [{ ...alone, look: 'second' }, open]
    return [pinButState === 'join' ? { text: '去参团', price: group.spellPrice, action: 'buy' } : alone]
  }
  const add: PopupButton = { text: '加入购物车', action: 'addCart' }
  const buy: PopupButton = { text: '立即购买', action: 'buy' }
  if (mode === 'buy' || isVirtual(goods)) return [buy]
  return mode === 'add' ? [add] : [{ ...add, look: 'second' }, buy]
}

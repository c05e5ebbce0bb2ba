import { ShopType } from '@/api/goods'

const asHome = (value: unknown): ShopType => Number(value) === ShopType.SameCity ? ShopType.SameCity : ShopType.Ordinary

/** Reads from the mall's settings which home page opens first (ordinary or same-city), and whether the buyer can switch to the other one. */
export const readHomeSettings = ([isEnabled, display, first, name]: string[]) => {
  const homes = Number(isEnabled) === 1 ? (display || '1').split(',').filter(Boolean) : ['1']
  const isBoth = homes.length > 1
  return {
    homeTabType: isBoth,
    homeTopIndex: asHome(isBoth && Number(first) || homes[0]),
    o2oTitle: name || '小时达',
  }
}

import type { LiveCarouselGoods } from '@/api/find'

/** A price with two decimals. Texts that aren't numbers stay unchanged. */
export const formatPrice = (price?: number | string) => {
  const value = Number(price || 0)
  return Number.isNaN(value) ? price : value.toFixed(2)
}

export const salesOf = ({ clickNum, salesText }: LiveCarouselGoods) => clickNum || salesText || 0

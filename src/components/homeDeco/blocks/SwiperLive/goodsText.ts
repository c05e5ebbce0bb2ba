import type { LiveCarouselGoods } from '@/api/find'

/** With two decimals; what is no number stays as it came. */
export const formatPrice = (price?: number | string) => {
  const value = Number(price || 0)
  return Number.isNaN(value) ? price : value.toFixed(2)
}

export const salesOf = ({ clickNum, salesText }: LiveCarouselGoods) => clickNum || salesText || 0

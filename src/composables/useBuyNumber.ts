import { computed, ref } from 'vue'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

export type NumberStep = 'reduce' | 'add' | 'edit'

/** Limits for a quantity. Infinity means no limit. */
export interface NumberBounds {
  /** Maximum quantity per buyer. A larger number causes an error message. */
  limit: number
  /** Available quantity: the stock, or a promotion's share of it. */
  most?: number
}

/** Highest quantity, because the input field takes five digits. */
const highest = 99999

/** Converts a typed text into a quantity. A text that isn't a positive number counts as 1. */
const piecesOf = (typed: number | string) => /^\d+$/.test(String(typed).trim()) ? Math.max(1, Number(typed)) : 1

/** Quantity of goods in a popup, for the component `BuyNumber`: `<BuyNumber :number="number" :no-edit="noEdit" @change="change" />`. */
export const useBuyNumber = (bounds: () => NumberBounds, number = ref(1)) => {
  const most = () => Math.max(1, Math.min(bounds().most ?? Infinity, highest))
  const noEdit = computed(() => number.value >= Math.min(bounds().limit, most()))

  /** Lowers the current quantity to the buyer's limit. */
  const syncLimit = () => {
    const { limit } = bounds()
    if (limit > 0) number.value = Math.min(number.value, limit)
  }

  /** Whether the buyer may take this quantity. If not, shows an error message. */
  const isAllowed = (wanted = number.value) => {
    const { limit } = bounds()
    if (wanted <= limit) return true
    if (limit > 0) number.value = limit
    msg(L('超过购买上限'))
    return false
  }

  /** Changes the quantity. Returns "refused" above the buyer's limit, and "cut" if the quantity was reduced to the available pieces. */
  const change = (step: NumberStep, typed: number | string = number.value): 'taken' | 'cut' | 'refused' => {
    const wanted = { reduce: Math.max(1, number.value - 1), add: number.value + 1, edit: piecesOf(typed) }[step]
    if (step !== 'reduce' && !isAllowed(wanted)) return 'refused'
    number.value = Math.min(wanted, most())
    return number.value < wanted ? 'cut' : 'taken'
  }
  return { number, noEdit, change, isAllowed, syncLimit }
}

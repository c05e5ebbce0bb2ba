import { computed, ref } from 'vue'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

export type NumberStep = 'reduce' | 'add' | 'edit'

/** Infinity means no limit. */
export interface NumberBounds {
  /** The most that a buyer may take; above it, an error message shows. */
  limit: number
  /** Available quantity: the stock, or a promotion's share of it. */
  most?: number
}

/** The field takes five digits. */
const highest = 99999

/** A typed text as a number of pieces. */
const piecesOf = (typed: number | string) => /^\d+$/.test(String(typed).trim()) ? Math.max(1, Number(typed)) : 1

/** The quantity of a spec popup: `<BuyNumber :number="number" :no-edit="noEdit" @change="change" />`. */
export const useBuyNumber = (bounds: () => NumberBounds, number = ref(1)) => {
  const most = () => Math.max(1, Math.min(bounds().most ?? Infinity, highest))
  const noEdit = computed(() => number.value >= Math.min(bounds().limit, most()))

  /** Lowers the current number to the limit. */
  const syncLimit = () => {
    const { limit } = bounds()
    if (limit > 0) number.value = Math.min(number.value, limit)
  }

  /** Returns false and shows an error message for more than the limit. */
  const isAllowed = (wanted = number.value) => {
    const { limit } = bounds()
    if (wanted <= limit) return true
    if (limit > 0) number.value = limit
    msg(L('超过购买上限'))
    return false
  }

  /** Returns "cut" when less is available than wanted. */
  const change = (step: NumberStep, typed: number | string = number.value): 'taken' | 'cut' | 'refused' => {
    const wanted = { reduce: Math.max(1, number.value - 1), add: number.value + 1, edit: piecesOf(typed) }[step]
    if (step !== 'reduce' && !isAllowed(wanted)) return 'refused'
    number.value = Math.min(wanted, most())
    return number.value < wanted ? 'cut' : 'taken'
  }
  return { number, noEdit, change, isAllowed, syncLimit }
}

import { stack } from '@/shell'

interface EntryPage { orderRef?: { updateFilter: (filter: 1) => void } }

/** An order has changed: the list that it was opened from, however far below, reads it again. */
export const refreshLists = () => {
  const entry = stack.find(({ route }) => route === 'vendor/order/entryList')?.exposed as EntryPage | undefined
  entry?.orderRef?.updateFilter(1)
}

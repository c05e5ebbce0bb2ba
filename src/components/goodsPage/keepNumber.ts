import { watch, type Ref } from 'vue'

/** Keeps the quantity in the page's query: after a login, the page opens again with this query. */
export const keepNumber = (query: Record<string, string | undefined>, number: Ref<number>) => {
  number.value = Number(query.number) || 1
  watch(number, (chosen) => void (query.number = String(chosen)))
}

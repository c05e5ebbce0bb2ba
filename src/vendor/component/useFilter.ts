import { ref, shallowRef } from 'vue'

/** Filter of a list. `edition` increases with each confirmation, so that the list reloads even when the filter is unchanged. */
export const useFilter = <Filter extends object>() => {
  const filter = shallowRef<Partial<Filter>>({})
  const edition = ref(0)
  const updateFilter = (next: Partial<Filter> | null) => {
    filter.value = { ...next }
    edition.value += 1
  }
  return { filter, edition, updateFilter }
}

import { ref, shallowRef } from 'vue'

/** What lists are narrowed by. Whoever confirms a filter wants to see them anew, be it the same: `edition` counts. */
export const useFilter = <Filter extends object>() => {
  const filter = shallowRef<Partial<Filter>>({})
  const edition = ref(0)
  const updateFilter = (next: Partial<Filter> | null) => {
    filter.value = { ...next }
    edition.value += 1
  }
  return { filter, edition, updateFilter }
}

import type { Id } from '@/api/goods'
import type { CatalogueSpec } from '@/api/sellerGoods'
import type { SpecChoice } from '../drafts'

/** Maximum number of specs, and of values for each. */
export const mostChoices = 50

/** The chosen specs, in the order of choosing. Specs that were chosen before keep their values. */
export const withSpecs = (specList: SpecChoice[], ids: Id[], catalogue: CatalogueSpec[]): SpecChoice[] => ids.flatMap((id) => {
  const before = specList.find(({ specId }) => specId === id)
  if (before) return before
  const spec = catalogue.find(({ specId }) => specId === id)
  return spec ? { ...spec, valueList: [...spec.valueList ?? []], selectIds: [], selectValue: [], setImg: false } : []
})

/** The spec with these values chosen. */
export const withValues = (spec: SpecChoice, ids: Id[]): SpecChoice => {
  const selectValue = ids.flatMap((id) => [...spec.selectValue, ...spec.valueList ?? []].find(({ specValueId }) => specValueId === id) ?? [])
  return { ...spec, selectValue, selectIds: selectValue.map(({ specValueId }) => specValueId) }
}

import type { Goods, Product } from '../records'

export const specText = ({ specs }: Goods, { specValueIds }: Product) =>
  specs.map(({ values }) => values.find((value) => specValueIds.includes(value.specValueId))?.specValue ?? '').join(' ')

/** Picture of the product's spec value (its colour), else the first picture of the goods. */
export const imageOf = ({ specs, images }: Goods, { specValueIds }: Product) =>
  specs.flatMap(({ values }) => values).find((value) => value.image && specValueIds.includes(value.specValueId))?.image ?? images[0]

/**
 * Finds the product with the chosen spec values, such as "red, size L", and the state of each value (`CheckState`):
 * 1 chosen, 2 available, 3 not available together with the values chosen in the other specs.
 */
export function decideSpecs({ specs, products }: Goods, chosen: number[]) {
  const choiceOf = specs.map(({ values }) => values.find((value) => chosen.includes(value.specValueId))?.specValueId)
  const exists = (ids: (number | undefined)[]) =>
    products.some((product) => ids.every((id, index) => id === undefined || product.specValueIds[index] === id))
  return {
    product: choiceOf.includes(undefined) ? undefined : products.find((row) => row.specValueIds.every((id, index) => id === choiceOf[index])),
    specs: specs.map(({ specId, specName, values }, place) => ({
      specId,
      specName,
      specValueList: values.map((value) => ({
        ...value,
        checkState: value.specValueId === choiceOf[place] ? 1 : exists(choiceOf.map((id, index) => index === place ? value.specValueId : id)) ? 2 : 3,
      })),
    })),
  }
}

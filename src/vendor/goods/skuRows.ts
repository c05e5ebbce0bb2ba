import type { Id } from '@/api/goods'
import type { SkuRow, SpecValueItem } from '@/api/sellerGoods'
import { L } from '@/utils/base'
import type { SpecChoice, SpecDraft } from './drafts'
import { newProduct } from './productColumns'

/** Maximum number of spec combinations: phones couldn't display more, nor sellers price them. */
export const mostRows = 500

/** All combinations of the chosen values; the values of the last spec change fastest. */
const combinationsOf = (specList: SpecChoice[]) =>
  specList.reduce<SpecValueItem[][]>((rows, { selectValue }) => rows.flatMap((row) => selectValue.map((value) => [...row, value])), [[]])

export const countRows = (specList: SpecChoice[]) => specList.reduce((count, { selectValue }) => count * selectValue.length, 1)

const idsOf = (values: SpecValueItem[]) => values.map(({ specValueId }) => specValueId).join()

/** A row for each combination. Existing rows are kept; new ones begin without prices. */
export const buildRows = (specList: SpecChoice[], before: SkuRow[]): SkuRow[] => {
  const known = new Map([...before].reverse().map((row) => [idsOf(row.specInfoList), row]))
  const rows = combinationsOf(specList).map((values) => {
    const old = known.get(idsOf(values))
    return old ? { ...old, productStockWarning: Number(old.productStockWarning) > 0 ? old.productStockWarning : '' } : { ...newProduct, state: 1, isDefault: 0, specInfoList: values }
  })
  if (rows[0] && rows.every(({ isDefault }) => isDefault !== 1)) rows[0] = { ...rows[0], isDefault: 1 }
  return rows
}

/**
 * Completes saved goods from the catalogue: their specs lack the selectable values, and their rows contain only value ids.
 * A spec that the catalogue no longer has loses its values.
 */
export const completeDraft = ({ specList, specIdsList, productList }: SpecDraft, catalogue: Pick<SpecChoice, 'specId' | 'valueList'>[]): SpecDraft => {
  // Copies the catalogue's list, because the caller later adds new values to the copy and to the catalogue.
  const valuesOf = (specId: Id) => [...catalogue.find((spec) => spec.specId === specId)?.valueList ?? []]
  const isBare = specList[0]?.selectIds.length && !specList[0].valueList?.length
  const specs = !isBare ? specList : specList.map((spec) => {
    const valueList = valuesOf(spec.specId)
    return valueList.length ? { ...spec, valueList } : { ...spec, valueList, selectIds: [], selectValue: [] }
  })
  const [first] = productList
  const areRowsBare = first?.specValueIds && !first.specInfoList.length
  const rows = !areRowsBare ? productList : productList.map((row) => {
    const ids = row.specValueIds!.split(',')
    return {
      ...row,
      specInfoList: specs.flatMap(({ valueList, selectValue }) => [...valueList ?? [], ...selectValue].find(({ specValueId }) => ids.includes(String(specValueId))) ?? []),
    }
  })
  return { specList: specs, specIdsList, productList: rows }
}

/** Name of a row, made up of its spec values. */
export const nameOfRow = ({ specInfoList, specValueIds = '' }: SkuRow, specList: SpecChoice[] = []) => {
  const ids = specValueIds.split(',')
  const values = specInfoList.length ? specInfoList : specList.flatMap(({ selectValue }) => selectValue.filter(({ specValueId }) => ids.includes(String(specValueId))))
  return values.map(({ specValue }) => specValue).join('/')
}

const needed = [['productPrice', '价格'], ['costPrice', '成本价'], ['productStock', '库存']] as const

/** Error message for the first incomplete row. A typed "0" counts as filled in. */
export const faultOfRows = (rows: SkuRow[], specList?: SpecChoice[]): string | undefined => {
  for (const row of rows) {
    const missing = needed.find(([key]) => !row[key])
    if (missing) return `${L('商品【')}${nameOfRow(row, specList)}${L(`】的${missing[1]}不能为空`)}`
  }
  return undefined
}

import { expect, test } from 'vitest'
import type { SkuRow } from '@/api/sellerGoods'
import type { SpecChoice } from './drafts'
import { withSpecs, withValues } from './add_spec/chooseSpecs'
import { buildRows, completeDraft, faultOfRows, nameOfRow } from './skuRows'

const valueList = (specId: number, ...names: string[]) => names.map((specValue, index) => ({ specValueId: specId * 10 + index, specValue }))
const catalogue = [
  { specId: 1, specName: '颜色', valueList: valueList(1, '红', '蓝') },
  { specId: 2, specName: '尺码', valueList: valueList(2, 'S', 'M', 'L', 'XL') },
  { specId: 3, specName: '款式', valueList: valueList(3, '长', '短') },
]
/** Specs with these values: `specs({ 1: '红蓝', 2: 'SML' })`. */
const specs = (chosen: Record<number, string[]>): SpecChoice[] =>
  withSpecs([], Object.keys(chosen).map(Number), catalogue).map((spec) =>
    withValues(spec, chosen[Number(spec.specId)]!.map((name) => spec.valueList!.find(({ specValue }) => specValue === name)!.specValueId)))

const priced = (rows: SkuRow[]) => rows.map((row, index) => ({ ...row, productPrice: `${index + 1}.00`, costPrice: '1.00', productStock: '0' }))
const shown = (rows: SkuRow[]) => rows.map((row) => [nameOfRow(row), row.productPrice].join(' ').trim())

const before = priced(buildRows(specs({ 1: ['红', '蓝'], 2: ['S', 'M'] }), []))

test.each([
  ['another value', { 1: ['红', '蓝'], 2: ['S', 'M', 'L'] }, ['红/S 1.00', '红/M 2.00', '红/L', '蓝/S 3.00', '蓝/M 4.00', '蓝/L']],
  ['a value less', { 1: ['蓝'], 2: ['S', 'M'] }, ['蓝/S 3.00', '蓝/M 4.00']],
  ['a spec less', { 1: ['红', '蓝'] }, ['红', '蓝']],
  ['another spec', { 1: ['红'], 2: ['S'], 3: ['长', '短'] }, ['红/S/长', '红/S/短']],
])('with %s, rows that still apply keep their prices', (_, chosen, rows) => {
  expect(shown(buildRows(specs(chosen), before))).toEqual(rows)
})

test('one row is the default, even after the default row was removed', () => {
  const defaults = (rows: SkuRow[]) => rows.map(({ isDefault }) => isDefault)
  expect(defaults(before)).toEqual([1, 0, 0, 0])
  const disabled = before.map((row) => ({ ...row, state: 0 }))
  const [first] = buildRows(specs({ 1: ['蓝'], 2: ['S', 'M'] }), disabled)
  expect(first).toMatchObject({ isDefault: 1, state: 0 })
})

test('the rows of saved goods get their spec values from the catalogue', () => {
  const specList = specs({ 1: ['红', '蓝'], 2: ['S'] }).map((spec) => ({ ...spec, valueList: [] }))
  const productList = before.slice(0, 3).map((row) => ({ ...row, specValueIds: row.specInfoList.map(({ specValueId }) => specValueId).reverse().join(), specInfoList: [] }))
  const saved = { specList, specIdsList: [1, 2], productList }

  const complete = completeDraft(saved, catalogue)
  expect(shown(buildRows(complete.specList, complete.productList))).toEqual(['红/S 1.00', '蓝/S 3.00'])
  // The goods have their own copy of the catalogue's list. A new value is added to both lists.
  expect(complete.specList[0]!.valueList).not.toBe(catalogue[0]!.valueList)

  const lost = completeDraft(saved, catalogue.slice(0, 1))
  expect(lost.specList.map(({ selectIds }) => selectIds.length)).toEqual([2, 0])

  // The goods has a spec value that has been removed from the catalogue since.
  const rare = completeDraft(saved, catalogue.map((spec) => ({ ...spec, valueList: spec.valueList.slice(0, 1) })))
  expect(shown(buildRows(rare.specList, rare.productList))).toEqual(['红/S 1.00', '蓝/S 3.00'])
})

test.each([
  ['a typed 0', {}, undefined],
  ['no price', { productPrice: '', costPrice: '' }, '商品【红/M】的价格不能为空'],
  ['no cost', { costPrice: '' }, '商品【红/M】的成本价不能为空'],
  ['a stock of 0 that wasn\'t typed', { productStock: 0 }, '商品【红/M】的库存不能为空'],
])('rows with %s', (_, change, fault) => {
  expect(faultOfRows(before.map((row, index) => index === 1 ? { ...row, ...change } : row))).toBe(fault)
})

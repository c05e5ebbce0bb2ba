import { expect, test } from 'vitest'
import { field, joined, tapChild, tapParent, type Choice, type SelectEntry } from './choosing'

const children = [11, 12, 13]
const tap = (choice: Choice, id: number) => id === 1 ? tapParent(choice, 1, children) : tapChild(choice, id, 1, children)

test.each([
  { taps: [11, 12], ids: [], childIds: [11, 12] },
  { taps: [11, 12, 13], ids: [1], childIds: [] },
  { taps: [11, 12, 13, 12], ids: [], childIds: [11, 13] },
  { taps: [11, 12, 13, 12, 1], ids: [1], childIds: [] },
  { taps: [1, 1], ids: [], childIds: [] },
])('taps on $taps choose $ids and the children $childIds', ({ taps, ids, childIds }) => {
  expect(taps.reduce(tap, { ids: [], childIds: [] })).toEqual({ ids, childIds })
})

test('deselecting the only child of a chosen parent leaves nothing selected', () => {
  expect(tapChild({ ids: [1], childIds: [] }, 11, 1, [11])).toEqual({ ids: [], childIds: [] })
})

test('the value follows the order of the entries, with children after their parent', () => {
  const entry = (id: number, ...rest: SelectEntry[]) => ({ id, name: `n${id}`, children: rest })
  const entries = [entry(1), entry(2, entry(21), entry(22)), entry(3)]
  expect(joined(entries, { ids: [3, 1, 99], childIds: [22] }, field<number>('id'), field<string>('name')))
    .toEqual({ value: '1,22,3', showValue: 'n1,n22,n3' })
})

import { expect, test } from 'vitest'
import { isHalf, nodesOf, thirdLevelPaths, tick, whole } from './ticks'

const record = (id: number, ...children: object[]) => ({ id, name: `n${id}`, children })
const tree = nodesOf([record(1, record(11, record(111), record(112)), record(12, record(121))), record(2)], 'id', 'name')
const all = (nodes = tree): typeof tree => nodes.flatMap((node) => [node, ...all(node.children)])
const node = (key: number) => all().find((other) => other.key === key)!

test.each([
  { taps: [11], stands: [11], half: [1], paths: ['1-11-111', '1-11-112'] },
  { taps: [111, 112], stands: [11], half: [1], paths: ['1-11-111', '1-11-112'] },
  { taps: [121, 2, 11], stands: [2, 1], half: [], paths: ['1-11-111', '1-11-112', '1-12-121'] },
  { taps: [1, 112], stands: [111, 12], half: [1, 11], paths: ['1-11-111', '1-12-121'] },
  { taps: [1, 1], stands: [], half: [], paths: [] },
  { taps: [2], stands: [2], half: [], paths: [] },
])('after taps on $taps, $stands are ticked and $half partly ticked', ({ taps, stands, half, paths }) => {
  const checked = taps.reduce((before, key) => tick(tree, before, node(key)), new Set<number | string>())
  expect(whole(tree, checked).map(({ key }) => key).sort()).toEqual(stands.sort())
  expect(all().filter((other) => isHalf(other, checked)).map(({ key }) => key)).toEqual(half)
  expect(thirdLevelPaths(tree, checked)).toEqual(paths)
})

import { expect, test } from 'vitest'
import { motifOf, motifs, picture } from './pictures'
import { appNames } from './pictures/app'
import { categories } from './seed/categories'
import { stores } from './seed/stores'

const folders = ['goods', 'store', 'banner', 'category', 'cover', 'poster']
const paths = [
  ...appNames.map((name) => `/mobile/${name}.png`),
  ...Object.keys(motifs).flatMap((name, index) => folders.map((folder) => `/images/${folder}/${name}-${index}.png`)),
  ...['avatar/1', 'avatar/service', 'tab/1', 'tab/5-on', 'guide/1', 'super/page', 'spreader/gift-bag', 'goods/dress-1-藏青', 'nobody/knows'].map((name) => `/images/${name}.png`),
  ...['nobody/knows.png', 'some_bg.png', 'empty_what.png', 'constructor.png'].map((name) => `/mobile/${name}`),
  '/images/logo.png', '/images/goods/toString-1.png', '/images/banner/tea-1.png?t=50% <b>"&\'', '/images/banner/tea-1.png?t=%E6%98%A5%E8%8C%B6',
]

const tag = /^<(\/?)([a-zA-Z]+)((?:\s+[\w:-]+="[^"<]*")*)\s*(\/?)>$/

/** Finds errors in an SVG that browsers can't display: unclosed tags, repeated attributes, invalid values. */
const faultsOf = (text: string) => {
  const open: string[] = []
  const faults: string[] = text.match(/undefined|NaN|\[object|&(?!#\d+;)/g) ?? []
  for (const [found] of text.matchAll(/<[^>]*>?/g)) {
    const [, end, name, attributes = '', alone] = tag.exec(found) ?? []
    const given = attributes.match(/[\w:-]+(?==")/g) ?? []
    if (!name || new Set(given).size < given.length || end && open.pop() !== name) faults.push(found)
    if (name && !end && !alone) open.push(name)
  }
  return [...faults, ...open]
}

test('returns a well-formed picture for every path', () => {
  const broken = paths.flatMap((path) => {
    const { type, body } = picture(path)
    const faults = type === 'image/svg+xml' ? faultsOf(String(body)) : [type]
    return faults.length ? `${path}: ${faults.slice(0, 3).join(' ')}` : []
  })
  expect(broken).toEqual([])
})

test('has a picture for every seeded category and store', () => {
  expect([...categories, ...stores].filter(({ motif }) => !motifs[motif])).toEqual([])
})

test.each([
  ['鲸语 Free 真无线蓝牙耳机', 'earbuds'], ['朵栖 亚麻衬衫裙', 'dress'], ['龙井鲜奶茶', 'bubbletea'], ['气泡水 白桃味 480ml', 'sparkling'], ['一封信', undefined],
])('chooses the picture for goods named "%s": %s', (name, motif) => expect(motifOf(name)).toBe(motif))

import { expect, it, vi } from 'vitest'
import config from '@/config'
import { filters } from './filters'
import { imageUrl } from './imageUrl'

const { getDateTime, getDateTime1, toAnonymous, toFix, toFixNum, toReplace } = filters
const time = new Date(2024, 2, 5, 4, 7, 9).getTime()

it.each([
  [toFix(3), '3.00'], [toFix('2.5'), '2.50'], [toFix(''), '0.00'], [toFix(undefined), 'NaN'],
  [toFixNum(4.86, 1), '4.9'], [toFixNum(0.25, 1), '0.3'],
  [toAnonymous('张三丰'), '张****三'], [toAnonymous('张三'), '张****张'], [toAnonymous('A'), 'A****'], [toAnonymous(''), '****'],
  [toReplace(8), '九'], [toReplace(9), undefined],
  [getDateTime(String(time)), '2024-03-05'], [getDateTime1(time / 1000), '2024-03-05 04:07:09'],
])('formats a value as "%s"', (result, expected) => expect(result).toBe(expected))

it.each([
  ['', 'https://pics.example'], [undefined, 'https://pics.example'],
  ['a/b.png', 'https://pics.example/a/b.png'], ['/a/b.png', 'https://pics.example/a/b.png'],
  ['HTTPS://other.example/a.png', 'HTTPS://other.example/a.png'],
  ['//other.example/a.png', 'https://pics.example//other.example/a.png'],
])('turns the picture path "%s" into the URL %s', (path, address) => {
  vi.spyOn(config, 'imageHost', 'get').mockReturnValue('https://pics.example')
  expect(imageUrl(path)).toBe(address)
})

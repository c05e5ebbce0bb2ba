import { expect, it } from 'vitest'
import { formatSize } from './formatSize'

it.each([
  [0, '0B'], [1023.9, '1023B'], [1024, '1.00KB'], [1536, '1.50KB'], [1024 ** 2 - 1, '1024.00KB'],
  [1024 ** 2, '1.00MB'], [1024 ** 3, '1.00GB'], [2048 * 1024 ** 3, '2048.00GB'],
])('writes %d bytes as %s', (bytes, text) => expect(formatSize(bytes)).toBe(text))

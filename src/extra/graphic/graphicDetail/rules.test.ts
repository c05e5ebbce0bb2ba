import { expect, test } from 'vitest'
import { articleId, pictureHeight, refusalOf } from './rules'

test.each([
  [{ video_id: '12', scene: 'id%3D9' }, '12'],
  [{ scene: 'id%3D9%3Dx' }, '9'],
  [{}, ''],
])('reads the article\'s ID from %j', (query, expected) => {
  expect(articleId(query)).toBe(expected)
})

test.each([
  [{ width: 1000, height: 2000 }, 1000],
  [{ width: 1000, height: 500 }, 375],
  [{ width: 0, height: 500 }, 750],
  [{}, 750],
])('shows pictures with %j in a box that is %i rpx high', (size, expected) => {
  expect(pictureHeight(size)).toBe(expected)
})

test('allows likes only for a published article', () => {
  expect(([1, 2, 3, 4] as const).map((state) => refusalOf(state, 'like'))).toEqual([
    '该图文正在审核中,不能点赞哦～', undefined, '该图文未审核通过,不能点赞哦～', '该图文已下架,不能点赞哦～',
  ])
})

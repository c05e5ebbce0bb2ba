import { existsSync } from 'node:fs'
import { expect, test } from 'vitest'
import { createMall } from './createMall'
import { specialWorks } from './seed/media'

test('seeded works have unique names, all but one have goods, and every video has its file', () => {
  const { works } = createMall()
  expect(new Set(works.map(({ videoName }) => videoName)).size).toBe(works.length)
  expect(works.filter(({ goodsIds }) => !goodsIds.length).map(({ videoId }) => videoId)).toEqual([specialWorks.withoutGoods])
  expect(works.filter(({ videoType, videoPath }) => videoType === 1 && !existsSync(videoPath.replace('/video', 'demo/films')))).toEqual([])
})

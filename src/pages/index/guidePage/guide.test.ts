import { expect, it } from 'vitest'
import { readGuide } from './guide'

it.each([
  ['{"type":"image","data":["a.png"]}', 'image'],
  ['{"type":"image","data":["a.png","b.png"]}', 'swiper'],
  ['{"type":"video","data":["a.mp4"]}', 'video'],
  ['{"type":"image","data":[""]}', undefined],
  ['{"type":"sound","data":["a.mp3"]}', undefined],
  ['null', undefined],
  ['', undefined],
])('reads the guide %s as %s', (text, type) => {
  expect(readGuide(text)?.type).toBe(type)
})

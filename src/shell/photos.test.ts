import { expect, test } from 'vitest'
import { withoutNotes } from './photos'

const record = (marker: number, content: number[] | string) => {
  const bytes = typeof content === 'string' ? [...content].map((letter) => letter.charCodeAt(0)) : content
  return [0xff, marker, (bytes.length + 2) >> 8, (bytes.length + 2) & 255, ...bytes]
}
const letters = (text: string) => [...text].map((letter) => letter.charCodeAt(0))
/** Exif data in little-endian, as most phones write it: the camera's orientation, and the location. */
const exif = [
  ...letters('Exif\0\0II'), 42, 0, 8, 0, 0, 0, 2, 0,
  0x12, 1, 3, 0, 1, 0, 0, 0, 6, 0, 0, 0,
  0x25, 0x88, 4, 0, 1, 0, 0, 0, 38, 0, 0, 0,
  0, 0, 0, 0, ...letters('30.2741 N'),
]
const start = [0xff, 0xd8]
const tables = record(0xdb, [1, 2, 3])
const colours = record(0xe2, 'ICC_PROFILE\0')
/** Image data in two scans: the first contains a marker, and a table lies between the two. */
const scans = [...record(0xda, [1]), 5, 0xff, 0, 6, 0xff, 0xd3, 7, ...record(0xc4, [0xff, 0xd9]), ...record(0xda, [2]), 8]
const end = [0xff, 0xd9]
const held = [...record(0xe1, [...letters('Exif\0\0MM'), 0, 42, 0, 0, 0, 8, 0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0, 0, 0, 0, 0])]

test.each([
  ['removes the location, but keeps the picture, its colours and its orientation', [...start, ...record(0xe1, exif), ...record(0xe1, 'http://ns.adobe.com/xap/1.0/ GPS'), ...colours, ...tables, ...scans, ...end], [...start, ...held, ...colours, ...tables, ...scans, ...end]],
  ['removes data after the end of the picture', [...start, ...tables, ...scans, ...end, ...letters('ftypmp4 +30.2741')], [...start, ...tables, ...scans, ...end]],
  ['leaves other picture formats unchanged', letters('\x89PNG …'), letters('\x89PNG …')],
])('%s', async (_, photo, expected) => {
  const file = await withoutNotes(new Blob([new Uint8Array(photo)], { type: 'image/jpeg' }))
  expect([...new Uint8Array(await file.arrayBuffer())]).toEqual(expected.map((byte) => byte & 255))
})

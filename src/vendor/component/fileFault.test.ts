import { expect, test } from 'vitest'
import { faultOf } from './fileFault'

const limit = 20 * 1024 * 1024

test.each([
  ['photo.jpg', '', limit, undefined],
  ['photo.jpg', '', limit + 1, '文件最大限制20M，请重新上传！'],
  ['photo.JPG', '', 1, '文件格式不正确，请重新上传！'],
  ['photo', '', 1, '文件格式不正确，请重新上传！'],
  // A camera may give no name: the path is checked instead.
  ['', 'file:///tmp/1.jpg', 1, undefined],
])('%j at %j with %i bytes', (name, path, size, fault) => {
  expect(faultOf({ name, path, size }, ['.jpg', '.png'])).toBe(fault)
})

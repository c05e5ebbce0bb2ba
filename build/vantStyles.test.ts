import { expect, it } from 'vitest'
import { vantStylesOf } from './vantStyles'

it.each([
  ["import { Swipe, SwipeItem as Slide } from 'vant'", ['swipe', 'swipe-item']],
  ['import { ref } from "vue";import {\n  showToast,\n  showConfirmDialog,\n  showImagePreview,\n} from "vant"', ['toast', 'dialog', 'image-preview']],
  ["import { closeToast, showToast, useRect } from 'vant'", ['toast']],
  ["import { Swipe } from './vant'", []],
])('finds the styles for %s', (code, controls) => {
  expect(vantStylesOf(code).map((file) => /vant\/es\/(.+)\/style/.exec(file)![1])).toEqual(controls)
})

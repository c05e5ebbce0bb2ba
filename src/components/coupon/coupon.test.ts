import { expect, it } from 'vitest'
import type { CouponType } from '@/api/promotion'
import { promotionMarks } from '@/components/promotionMarks'
import { exactFigure } from './couponFigure'

it.each<[CouponType, string | undefined, string]>([
  [1, '20.00', '¥20'],
  [1, '8.50', '¥8.50'],
  [2, '8.5', '8.50折'],
  [3, '6', '¥6.00'],
  [4, '5.00', '¥5'],
  [4, undefined, '免运费'],
])('shows a coupon of type %i with the value %s as %s', (couponType, publishValue, text) => {
  const { sign = '', value, unit = '' } = exactFigure({ couponType, publishValue })
  expect(sign + value + unit).toBe(text)
})

it('highlights the figures in a promotion text', () => {
  const marked = (text: string) => promotionMarks(text).map((part) => part.isMarked ? `[${part.text}]` : part.text).join('')
  expect(marked('满<59>元减<6>元')).toBe('满[59]元减[6]元')
  expect(marked('赠品x2，<b onclick=1>')).toBe('赠品[x2]，[b onclick=1]')
})

import { expect, test } from 'vitest'
import { percentOf, standingOf } from './standing'

const apply = '立即申请'
test.each([
  ['who can apply at once', { type: 1 }, 'button', apply, false],
  ['who has spent too little', { type: 2, buyAmount: 30, minAmount: 100 }, 'amount', apply, false],
  ['who has spent enough', { type: 2, buyAmount: '120', minAmount: '100' }, 'button', apply, false],
  ['with too few purchases', { type: 3, buyNum: 9, minNum: 10 }, 'purchases', apply, false],
  ['who needs no purchase', { type: 3, buyNum: 0, minNum: 0 }, 'button', apply, false],
  ['who must buy the gift pack', { type: 4 }, 'button', '购买礼包', false],
  ['under review', { type: 2, buyAmount: 30, minAmount: 100, state: 1, stateValue: '审核中' }, 'button', '审核中', true],
  ['who was rejected', { type: 4, state: 3, stateValue: '未通过' }, 'button', '未通过', true],
  ['without a way to apply', { state: 2 }, undefined, apply, false],
] as const)('shows the right application button to a member %s', (_, info, toBeTs, butTxt, disableBut) => {
  expect(standingOf(info)).toEqual({ toBeTs, butTxt, disableBut })
})

test.each([['30', 100, 30], [1, 3, 33], [5, 0, 100], [undefined, 10, 0], [150, 100, 100]])('%s of %s are %i percent', (done, needed, percent) => {
  expect(percentOf(done, needed)).toBe(percent)
})

import { expect, test } from 'vitest'
import type { OrderDetail } from '@/api/business'
import { stageRows } from './stages'

const ladder = (info: OrderDetail['ladderGroupDetailInfo']) =>
  ({ orderType: 105, ladderGroupDetailInfo: { needAdvanceDeposit: 5, needRemainAmount: 20, ...info } }) as OrderDetail
const presale = (info: OrderDetail['presellInfo']) =>
  ({ orderType: 103, presellInfo: { isAllPay: 0, needDepositAmount: 5, needRemainAmount: 20, remainStartTime: '明天', ...info } }) as OrderDetail

/** The current stage stands in brackets. */
test.each<[OrderDetail, string]>([
  [ladder({ orderSubState: 101 }), '[阶段1：等待买家付款 5]'],
  [ladder({ orderSubState: 102, depositRemainTime: 9 }), '阶段1：已完成 5, [尾款生成中 --]'],
  [ladder({ orderSubState: 102, depositRemainTime: 0 }), '阶段1：已完成 5, [阶段2：等待买家付款 20]'],
  [ladder({ orderSubState: 103 }), '阶段1：已完成 5, 阶段2：已完成 20'],
  [presale({ orderSubState: 101 }), '[阶段1：等待买家付款 5], 阶段2：未开始 20'],
  [presale({ orderSubState: 102 }), '阶段1：已完成 5, [阶段2：明天开始付尾款 20]'],
  [presale({ orderSubState: 102, isStartRemainPay: true }), '阶段1：已完成 5, [阶段2：等待买家付款 20]'],
  [presale({ orderSubState: 103 }), '阶段1：已完成 5, 阶段2：已完成 20'],
  [presale({ isAllPay: 1 }), ''],
  [{ orderType: 1 } as OrderDetail, ''],
  [{ ...presale({ orderSubState: 101 }), orderState: 0 }, ''],
  [{ ...ladder({ orderSubState: 102, depositRemainTime: 0 }), orderState: 0 }, '阶段1：已完成 5'],
  [{ ...presale({ orderSubState: 103 }), orderState: 0 }, '阶段1：已完成 5, 阶段2：已完成 20'],
])('the stages of %j are "%s"', (order, text) => {
  const rows = stageRows(order).map(({ title, need_pay_right, is_cur }) => is_cur ? `[${title} ${need_pay_right}]` : `${title} ${need_pay_right}`)
  expect(rows.join(', ')).toBe(text)
})

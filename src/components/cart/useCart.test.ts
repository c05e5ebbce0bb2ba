import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import { cartList, changeNum, checkedCarts, type CartData, type CartLine } from '@/api/business'
import { TransportError } from '@/shell'
import { useStore } from '@/store'
import type { Answer } from '@/utils/request'
import { useCart } from './useCart'

vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), useMissingPart: () => ({ report: () => {}, clear: () => {} }) }))
vi.mock('@/api/business', async () => ({
  ...await import('@/api/codes/business'),
  ...Object.fromEntries(['cartList', 'changeNum', 'checkedCarts', 'deleteCarts', 'cartNum'].map((name) => [name, vi.fn()])),
}))

/** Fake server with two cart lines. Each response waits until the test releases it. */
const lines = { 1: { buyNum: 3, isChecked: 1 }, 2: { buyNum: 1, isChecked: 1 } } as Record<string, { buyNum: number, isChecked: number }>
const whole = (): CartData => ({
  invalidList: [],
  storeCartGroupList: [{ storeId: 1, promotionCartGroupList: [{ cartList: Object.entries(lines).map(([cartId, line]) => ({ cartId, productId: cartId, productState: 1, ...line })) }] }],
})
const refused = { state: 255, msg: '库存不足' } as Answer<CartData>
let answers: ((refusal?: Answer<CartData>) => void)[]
const later = (change: () => void) => new Promise<Answer<CartData>>((resolve) => answers.push((refusal) => {
  if (!refusal) change()
  resolve(refusal ?? { state: 200, msg: '', data: whole() })
}))

let scope: EffectScope
const openCart = async () => {
  scope = effectScope()
  const cart = scope.run(() => useCart('normal'))!
  await cart.load()
  const line = (id: number) => cart.lines.find(({ cartId }) => Number(cartId) === id) as CartLine
  return { cart, line, numbers: () => cart.lines.map(({ buyNum }) => buyNum) }
}

beforeEach(() => {
  vi.useFakeTimers()
  answers = []
  Object.assign(lines, { 1: { buyNum: 3, isChecked: 1 }, 2: { buyNum: 1, isChecked: 1 } })
  useStore().saveUser({ memberId: 1 })
  vi.mocked(cartList).mockImplementation(async () => ({ state: 200, msg: '', data: whole() }))
  vi.mocked(changeNum).mockReset().mockImplementation(({ cartId, number }) => later(() => void (lines[cartId]!.buyNum = number)))
  vi.mocked(checkedCarts).mockReset().mockImplementation(({ cartIds, checked }) => later(() => void (lines[cartIds]!.isChecked = checked)))
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

test('merges quick taps on a line into one request, and sends the lines one after another', async () => {
  const { cart, line } = await openCart()
  cart.setNumber(line(1), 4)
  await vi.advanceTimersByTimeAsync(200)
  cart.setNumber(line(2), 2)
  cart.setNumber(line(2), 3)
  await vi.advanceTimersByTimeAsync(260)
  expect(vi.mocked(changeNum).mock.calls).toEqual([[{ cartScene: 'normal', cartId: '1', number: 4 }]])
  answers.shift()!()
  await vi.advanceTimersByTimeAsync(200)
  expect(vi.mocked(changeNum).mock.calls[1]).toEqual([{ cartScene: 'normal', cartId: '2', number: 3 }])
})

test('keeps later changes when the response to an earlier one arrives', async () => {
  const { cart, line, numbers } = await openCart()
  void cart.pick([line(2)], false)
  cart.setNumber(line(1), 5)
  await vi.advanceTimersByTimeAsync(0)
  answers.shift()!()
  await vi.advanceTimersByTimeAsync(0)
  expect([numbers(), line(2).isChecked]).toEqual([[5, 1], 0])
  await vi.advanceTimersByTimeAsync(450)
  cart.setNumber(line(1), 6)
  answers.shift()!()
  await vi.advanceTimersByTimeAsync(0)
  expect(numbers()).toEqual([6, 1])
})

test.each(['refused', 'lost'])('restores the old quantity and stops the checkout if a change is %s', async (kind) => {
  if (kind === 'lost') vi.mocked(changeNum).mockRejectedValue(new TransportError('request:fail'))
  const { cart, line, numbers } = await openCart()
  cart.setNumber(line(1), 9)
  expect(numbers()).toEqual([9, 1])
  const isTaken = cart.flush()
  await vi.advanceTimersByTimeAsync(0)
  answers.shift()?.(refused)
  expect([await isTaken, numbers()]).toEqual([false, [3, 1]])
})

test('sends waiting changes before the checkout', async () => {
  const { cart, line } = await openCart()
  cart.setNumber(line(1), 7)
  const isTaken = cart.flush()
  await vi.advanceTimersByTimeAsync(0)
  answers.shift()!()
  expect([await isTaken, lines[1]!.buyNum]).toEqual([true, 7])
  await vi.advanceTimersByTimeAsync(1000)
  expect(changeNum).toHaveBeenCalledOnce()
})

test('discards waiting changes when another member logs in', async () => {
  const { cart, line } = await openCart()
  cart.setNumber(line(1), 7)
  useStore().loginSessionVersion += 1
  expect(cart.data).toBeUndefined()
  await vi.advanceTimersByTimeAsync(1000)
  expect(changeNum).not.toHaveBeenCalled()
})

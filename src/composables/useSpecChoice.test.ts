import { expect, it, vi } from 'vitest'
import type { GoodsSpec, SpecDecision } from '@/api/goods'
import { TransportError } from '@/shell'
import { messages } from '@/shell/messages'
import { useSpecChoice } from './useSpecChoice'

/** Two specs with two values each. `ids` contains the selected values. */
const specsWith = (...ids: number[]): GoodsSpec[] => [
  { specId: 1, specName: '颜色', specValueList: [11, 12].map((id) => ({ specValueId: id, specValue: `${id}`, checkState: ids.includes(id) ? 1 : 2 })) },
  { specId: 2, specName: '尺码', specValueList: [21, 22].map((id) => ({ specValueId: id, specValue: `${id}`, checkState: ids.includes(id) ? 1 : 2 })) },
]
const product = (productId: number) => ({ productId, productPrice: 1, productStock: 1 })
const answer = (data: SpecDecision, state = 200) => ({ state, msg: 'no', data })
/** Stands in for the server: a product for each pair of values. */
const decide = async (ids?: string) => {
  const chosen = (ids ?? '').split(',').map(Number)
  return answer({ specs: specsWith(...chosen), ...chosen.length === 2 && { defaultProduct: product(chosen[0]! * chosen[1]!) } })
}

it('keeps the product while a spec has no value, and names this spec', async () => {
  const ask = vi.fn(decide)
  const choice = useSpecChoice(ask)
  choice.start(product(1), specsWith(11, 21))
  await choice.selectSpecVal(2, 21)
  expect(ask).toHaveBeenLastCalledWith('11')
  expect(choice.defaultProduct.value?.productId).toBe(1)
  expect(await choice.isComplete()).toBe(false)
  expect(messages.notice?.text).toBe('请选择尺码')
  void choice.selectSpecVal(2, 22)
  expect(await choice.isComplete()).toBe(true)
  expect(choice.defaultProduct.value?.productId).toBe(11 * 22)
  // The page doesn't mark the value after the first tap yet: the second tap selects it again instead of deselecting it.
  void choice.selectSpecVal(2, 21)
  void choice.selectSpecVal(2, 21)
  expect(await choice.isComplete()).toBe(true)
  expect(choice.defaultProduct.value?.productId).toBe(11 * 21)
})

it('applies the latest choice, even if an earlier response arrives last', async () => {
  const answers: (() => void)[] = []
  const choice = useSpecChoice((ids) => new Promise<Awaited<ReturnType<typeof decide>>>((resolve) => answers.push(() => resolve(decide(ids)))))
  choice.start(product(1), specsWith(11, 21))
  const first = choice.selectSpecVal(1, 12)
  const second = choice.selectSpecVal(2, 22)
  choice.number.value = 3
  answers[1]!()
  await second
  answers[0]!()
  await first
  expect([choice.defaultProduct.value?.productId, choice.number.value]).toEqual([12 * 22, 3])
  void choice.selectSpecVal(2, 21)
  expect(choice.number.value).toBe(1)
})

it.each([
  ['lost', () => Promise.reject(new TransportError('request:fail')), '网络异常，请稍后重试'],
  ['refused', async () => answer({}, 255), 'no'],
])('returns to the marked values if the request for a choice was %s', async (_, fail, text) => {
  const ask = vi.fn(decide)
  const choice = useSpecChoice(ask)
  choice.start(product(1), specsWith(11, 21))
  choice.number.value = 3
  ask.mockImplementationOnce(fail)
  void choice.selectSpecVal(1, 12)
  // False at first: buying now would order the previous product, which the buyer has just deselected.
  expect(await choice.isComplete()).toBe(false)
  expect(await choice.isComplete()).toBe(true)
  expect([messages.notice?.text, choice.number.value]).toEqual([text, 3])
  await choice.selectSpecVal(2, 22)
  expect(choice.number.value).toBe(1)
  expect(ask).toHaveBeenLastCalledWith('11,22')
  await choice.selectSpecVal(1, 12)
  expect(ask).toHaveBeenLastCalledWith('12,22')
})

it('keeps a choice that was made while the goods were reloading', async () => {
  const choice = useSpecChoice(decide)
  choice.start(product(1), specsWith(11, 21))
  const asked = choice.turn()
  void choice.selectSpecVal(1, 12)
  choice.start(product(1), specsWith(11, 21), asked)
  await choice.isComplete()
  expect(choice.defaultProduct.value?.productId).toBe(12 * 21)
})

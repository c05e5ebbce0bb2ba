import { expect, test, vi } from 'vitest'
import { createApp, h, nextTick, reactive } from 'vue'
import NumberBox from './NumberBox.vue'

const show = (given: Record<string, unknown>) => {
  const props = reactive({ ...given })
  const events = vi.fn()
  const box = document.createElement('div')
  createApp(() => h(NumberBox, { ...props, onChange: events, onMin: (value: number) => events('min', value) })).mount(box)
  const [minus, plus] = box.querySelectorAll('button')
  const field = box.querySelector('input')!
  const type = (text: string) => {
    field.value = text
    field.dispatchEvent(new Event('input'))
    field.dispatchEvent(new Event('blur'))
  }
  return { props, events, field, minus: () => minus!.click(), plus: () => plus!.click(), type }
}

test('changes the number by one within its limits', () => {
  const { minus, plus, events } = show({ value: '2', max: 3 })
  plus()
  plus()
  minus()
  minus()
  minus()
  expect(events.mock.calls).toEqual([['plus', 3], ['minus', 2], ['minus', 1]])
})

test('emits "min" instead of going below the lower limit', () => {
  const { minus, events } = show({ value: 0, emitMin: true })
  minus()
  expect(events.mock.calls).toEqual([['min', 0]])
})

test.each([['', 1], ['0', 1], ['999', 20], ['7', 7], ['x', 1]])('typing %j gives %d', (text, value) => {
  const { type, events } = show({ value: 5, min: 0, max: 20 })
  type(text)
  expect(events.mock.calls).toEqual([['blur', value]])
})

test('shows a value that the parent sets, and adds decimal steps exactly', async () => {
  const { props, field, plus, events } = show({ value: 1, step: 0.1 })
  props.value = 0.2
  await nextTick()
  expect(field.value).toBe('0.2')
  plus()
  expect(events).toHaveBeenLastCalledWith('plus', 0.3)
})

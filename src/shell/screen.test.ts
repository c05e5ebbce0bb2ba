import { expect, test, vi } from 'vitest'
import { keepScreenOn } from './screen'

const calls = vi.hoisted(() => [] as string[])
vi.mock('@capacitor-community/keep-awake', () => ({
  KeepAwake: { keepAwake: () => void calls.push('on'), allowSleep: () => void calls.push('off') },
}))

test('keeps the screen on for the conversion of a video although photos have finished uploading', async () => {
  keepScreenOn('upload', true)
  keepScreenOn('conversion', true)
  keepScreenOn('upload', false)
  await vi.waitFor(() => expect(calls).toEqual(['on', 'on', 'on']))
  keepScreenOn('conversion', false)
  await vi.waitFor(() => expect(calls.at(-1)).toBe('off'))
})

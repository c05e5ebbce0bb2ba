import { expect, it } from 'vitest'
import { storage } from '@/shell'
import { useSearchHistory } from './useSearchHistory'

it('keeps the latest 15 words, each once, the newest first', () => {
  const { words, remember } = useSearchHistory()
  Array.from({ length: 16 }, (_, index) => remember(`词${index + 1}`))
  expect(words.value).toHaveLength(15)
  remember('词9')
  expect(words.value.slice(0, 3)).toEqual(['词9', '词16', '词15'])
  expect(useSearchHistory().words.value).toEqual(words.value)
})

it('splits a stored word at "~", and ignores blank words', () => {
  const { words, read, remember } = useSearchHistory('order_keyword')
  remember('3~5岁')
  remember('  ')
  expect(storage.get('order_keyword')).toBe('  ~3~5岁')
  read()
  expect(words.value).toEqual(['3', '5岁'])
})

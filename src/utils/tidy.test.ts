import { expect, it } from 'vitest'
import { tidy } from './tidy'

it('turns every field with named codes into a number', () => {
  const sources = Object.values(import.meta.glob<string>('/src/api/**/*.ts', { query: '?raw', import: 'default', eager: true })).join('\n')
  const codes = [...sources.matchAll(/^export const (\w+) = \{[^}]*\} as const$/gm)].map(([, name]) => name)
  const fields = [...sources.matchAll(/\b(\w+)\??: (\w+)\b/g)].flatMap(([, name, type]) => codes.includes(type) ? [name!] : [])
  expect(fields).toContain('orderState')
  expect(fields.filter((name) => tidy({ [name]: '1' })[name] !== 1 as unknown)).toEqual([])
})

import type { ExpressCompany } from '@/api/system'

/** Companies whose name contains the word, or all if there are none. */
export const narrowed = (companies: ExpressCompany[], word: string) => {
  const found = companies.filter(({ expressName }) => expressName.includes(word))
  return found.length ? found : companies
}

/** Splits a name so that the search word can be highlighted: "顺丰速运" and "丰" give "顺", "丰", "速运". */
export const partsOf = (name: string, word: string): string[] =>
  word ? name.split(word).flatMap((part, index) => index ? [word, part] : [part]).filter(Boolean) : [name]

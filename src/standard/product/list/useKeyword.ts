import { goBack, openPage, prePage, stack } from '@/shell'
import type { SearchParams } from './searchParams'

const searchPath = '/subcontracting/search/search'

/** The word is changed on the search page: the one below, when the buyer came from there. */
export const useKeyword = (searchParams: SearchParams) => {
  const handBack = (input_val: string) => {
    Object.assign(prePage() ?? {}, { input_val })
    goBack()
  }
  const changeKeyword = () => {
    if (stack.at(-2)?.path === searchPath) handBack(searchParams.keyword)
    else openPage(searchPath)
  }
  const clearKeyword = () => {
    searchParams.keyword = ''
    handBack('')
  }
  return { changeKeyword, clearKeyword }
}

import { goBack, openPage, prePage, stack } from '@/shell'
import type { SearchParams } from './searchParams'

const searchPath = '/subcontracting/search/search'

/** Changes the keyword on the search page: goes back to that page if it is the previous one, otherwise opens it. */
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

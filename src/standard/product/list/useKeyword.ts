import { goBack, openPage, prePage, stack } from '@/shell'
import type { SearchParams } from './searchParams'

const searchPath = '/subcontracting/search/search'

/** The keyword is changed on the search page. When that page lies right below, the list goes back to it. */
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

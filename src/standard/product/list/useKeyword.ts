import { goBack, openPage, prePage, stack } from '@/shell'
import type { SearchParams } from './searchParams'

const searchPath = '/subcontracting/search/search'

/** The word is changed on the search page: the one below, when the buyer came from there. */
export const useKeyword = (searchParams: SearchParams) => {
  const searchPage = () => prePage<{ input_val: string, SAList: unknown[] }>() ?? {}

  const changeKeyword = () => {
    if (stack.at(-2)?.path !== searchPath) return void openPage(searchPath)
    searchPage().input_val = searchParams.keyword
    goBack()
  }
  const clearKeyword = () => {
    searchParams.keyword = ''
    Object.assign(searchPage(), { input_val: '', SAList: [] })
    goBack()
  }
  return { changeKeyword, clearKeyword }
}

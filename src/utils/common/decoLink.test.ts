import { expect, it } from 'vitest'
import { currentRoute, replaceAll, setPages, storage } from '@/shell'
import { useStore } from '@/store'
import { diyNavTo, type DecoLink } from './decoLink'

const paths = ['/pages/index/index', '/standard/product/list', '/standard/product/detail', '/pages/index/topic', '/standard/store/shopHomePage', '/standard/lottery/detail']
const opened = (link: DecoLink, store?: string) => {
  setPages(paths.map((path) => ({ path, load: async () => ({ default: {} }) })), ['/pages/index/index'])
  replaceAll('/pages/index/index')
  const mustLogIn = diyNavTo(link, store)
  const { path, query } = currentRoute()!
  return { mustLogIn, path, query }
}

it.each<[DecoLink, string | undefined, string, object]>([
  [{ link_type: 'keyword', link_value: '茶 100%' }, 'home', '/standard/product/list', { keyword: '%E8%8C%B6%20100%25', source: 'search' }],
  [{ link_type: 'keyword', link_value: 'tea' }, '1001', '/standard/product/list', { keyword: 'tea', source: 'search', storeId: '1001' }],
  [{ link_type: 'goods', info: { defaultProductId: 5, productId: 6, goodsId: 7 } }, undefined, '/standard/product/detail', { productId: '5', goodsId: '7' }],
  [{ link_type: 'category', info: { categoryId: 8, grade: 3, pid: 2 } }, undefined, '/standard/product/list', { categoryId: '8', pid: '2' }],
  [{ link_type: 'category', info: { categoryId: 8, grade: 1, pid: 0 } }, undefined, '/standard/product/list', { categoryId: '8' }],
  [{ link_type: 'topic', info: { id: 9 } }, undefined, '/pages/index/topic', { id: '9' }],
  [{ link_type: 'store', info: { storeId: 790002 } }, undefined, '/standard/store/shopHomePage', { vid: '790002' }],
  [{ link_type: 'from_a_later_version' }, undefined, '/pages/index/index', {}],
])('%o opens %s %s', (link, store, path, query) => {
  expect(opened(link, store)).toEqual({ mustLogIn: false, path, query })
})

it('leads a guest to a draw by way of the login', () => {
  const link: DecoLink = { link_type: 'draw', info: { drawId: 3 } }
  expect(opened(link)).toEqual({ mustLogIn: true, path: '/pages/index/index', query: {} })
  expect(storage.get('fromurl')).toEqual({ url: '/standard/lottery/detail', query: { drawId: 3 } })
  useStore().setHasLogin(true)
  expect(opened(link)).toMatchObject({ mustLogIn: false, path: '/standard/lottery/detail' })
})

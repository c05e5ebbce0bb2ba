import { describe, expect, it, vi } from 'vitest'
import config from '@/config'
import { storage } from '@/shell'
import { messages } from '@/shell/messages'
import { useStore } from '@/store'
import {
  addLocalCart, base64Encode, getCurLanguage, getRegisterStoreId, getStoreParamsFromDeepLink, guestCart, guestLines, parseUrl, saveGuestCart, saveRegisterStoreId,
  saveUserInfo, weBtoa,
} from './base'

const request = vi.hoisted(() => vi.fn())
vi.mock('@/utils/request', () => ({ ask: request, askList: request, act: request }))

it('returns texts in the language of the app', () => {
  expect(getCurLanguage('快递发货')).toBe('快递发货')
  vi.spyOn(config, 'curLang', 'get').mockReturnValue('en')
  expect(['微信登录', '快递发货'].map(getCurLanguage)).toEqual(['WeChat', '语言包中缺少该数据'])
})

it('encodes any text as Base64, but with weBtoa only Latin characters', () => {
  expect([base64Encode('密码a'), base64Encode(''), weBtoa(1024)]).toEqual(['5a+G56CBYQ==', '', 'MTAyNA=='])
  expect(() => weBtoa('密')).toThrow(TypeError)
})

describe('guest cart', () => {
  const goods = { goodsId: 7, defaultProductId: 70, goodsName: '茶', goodsImage: 'tea.png', goodsPrice: '9.90', storeId: 1, storeName: '茶馆' }
  /** Each store's id, followed by its products with their quantities. */
  const content = (scene: 'normal' | 'o2o') => guestCart(scene)?.storeCartGroupList?.map(({ storeId, promotionCartGroupList }) =>
    [storeId, ...promotionCartGroupList[0]!.cartList.map(({ productId, buyNum }) => `${productId} x${buyNum}`)])

  it('starts with one ticked line', () => {
    const line = { goodsId: 7, productId: 70, goodsName: '茶', productImage: 'tea.png', productPrice: '9.90', buyNum: 1, isChecked: 1 }
    const cart = addLocalCart(goods)
    expect(cart).toEqual(guestCart('normal'))
    expect(cart).toEqual({
      storeCartGroupList: [{ storeId: 1, storeName: '茶馆', checkedAll: true, promotionCartGroupList: [{ cartList: [line] }] }],
      checkedAll: true,
      invalidList: [],
    })
  })

  it('takes the product\'s price if the goods have none of their own', () => {
    addLocalCart({ ...goods, goodsPrice: undefined, productPrice: '8.80' })
    expect(guestLines(guestCart('normal')).map(({ line }) => line.productPrice)).toEqual(['8.80'])
  })

  it('selects goods again that the guest has deselected and now adds once more', () => {
    const cart = addLocalCart(goods)
    guestLines(cart)[0]!.line.isChecked = 0
    saveGuestCart('normal', cart)
    expect(guestLines(addLocalCart(goods))).toMatchObject([{ line: { buyNum: 2, isChecked: 1 } }])
  })

  it('keeps products, stores and delivery types apart', () => {
    addLocalCart(goods)
    addLocalCart({ ...goods, productId: '70', storeId: '1' })
    addLocalCart({ ...goods, productId: 71 })
    addLocalCart({ ...goods, storeId: 2 })
    addLocalCart({ ...goods, shopType: 2 })
    expect(content('normal')).toEqual([[1, '70 x2', '71 x1'], [2, '70 x1']])
    expect(content('o2o')).toEqual([[1, '70 x1']])
  })
})

describe('store links', () => {
  it.each([
    ['12', '12'], [' %3Fvid%3D12', '12'], ['storeId%253D7', '7'], ['vId=5', '5'], ['%31%32', '12'],
    ['0', ''], ['012', ''], ['12abc', ''], ['%', ''], ['', ''], [undefined, ''],
  ])('the store in the value "%s" is "%s"', (value, id) => {
    expect(saveRegisterStoreId(value)).toBe(Boolean(id))
    expect(getRegisterStoreId()).toBe(id)
  })

  it('saves no registration store while a member is logged in', () => {
    storage.set('storeId', '3')
    useStore().saveUser({ memberId: 1 })
    expect(saveRegisterStoreId(12)).toBe(false)
    expect(storage.get('storeId')).toBe('3')
  })

  const inner = encodeURIComponent('qorvu://store?storeId=12')
  it.each([
    ['qorvu://store?storeId=12&shopType=2', '12', '2'],
    ['QORVU://Store/?storeId=12', '12', ''],
    ['qorvu://store?storeId=0', undefined],
    ['qorvu://storex?storeId=12', undefined],
    ['/extra/o2o/store/index?storeId=5', '5', '2'],
    ['https://any.example/standard/store/shopHomePage?vid=8', '8', ''],
    ['https://any.example/standard/store/other?vid=8', undefined],
    [`https://market.example/open?android_schema=${inner}&shopType=2`, '12', '2'],
    [`https://market.example/open?android_schema=&ios_schema=${inner}`, '12', ''],
    [`https://other.example/open?android_schema=${inner}`, undefined],
    ['', undefined],
  ])('the store in the link "%s" is %s', (link, storeId, shopType?) => {
    vi.stubEnv('VITE_MARKET_LINK_HOST', 'market.example')
    expect(getStoreParamsFromDeepLink(link)).toEqual(storeId && { storeId, shopType })
  })

  it('splits URLs', () => {
    expect(parseUrl('https://h/p/q?x=1')).toEqual({ host: 'h', path: '/p/q', search: '?x=1' })
    expect(parseUrl('/a/b')).toEqual({ host: '', path: '/a/b', search: '' })
    expect(parseUrl('')).toEqual({ host: '', path: '', search: '' })
  })
})

it('saves the member\'s data only if both requests succeed', async () => {
  const answers = { memberInfo: { state: 200, data: { memberName: 'li', memberAvatar: 'a' } }, getInfo: { state: 255, msg: '系统繁忙', data: {} } }
  request.mockImplementation(({ url }: { url: string }) => Promise.resolve(answers[url.split('/').at(-1) as keyof typeof answers]))
  storage.set('cart_list', {})
  expect(await saveUserInfo()).toBe(false)
  expect(messages.notice?.text).toBe('系统繁忙')
  expect(useStore().userCenterData).toEqual({})

  Object.assign(answers.getInfo, { state: 200, data: { memberAvatar: 'b' } })
  expect(await saveUserInfo()).toBe(true)
  expect(useStore().userCenterData).toEqual({ memberName: 'li', memberAvatar: 'b' })
  expect(storage.get('cart_list')).toBeUndefined()
})

it('discards the member\'s data if the member has logged out before the response', async () => {
  useStore().saveUser({ memberId: 1 })
  request.mockImplementation(async () => {
    if (useStore().hasLogin) useStore().logout()
    return { state: 200, data: { memberName: 'li' } }
  })
  expect(await saveUserInfo()).toBe(false)
  expect(useStore().userCenterData).toEqual({})
})

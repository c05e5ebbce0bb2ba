import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { currentRoute, openPage, replaceAll, setPages, stack, storage, tabBar } from '@/shell'
import { messages } from '@/shell/messages'
import { useStore } from '@/store'
import {
  arrCom, checkEmail, checkIdentity, checkImgCode, checkMobile, checkPaginationHasMore, checkPwd, checkTel, deBounce, diyClone,
  format, formatAddressAll, formatChatTime, formatW, frequentyleClick, getCartNum, getPartNumber, getSceneParam, initNum, isMadeSince, localTime, loginGoPage,
  mallNow, msg, plainMobile, preventMutiClick, quillEscapeToHtml, replaceConByPosition, searchMarks, validatorEmoji,
} from './common'
import { getUnLoginCartParam } from './guestHandover'

const uploadFile = vi.hoisted(() => vi.fn())
vi.mock('@/shell', async (original) => ({ ...await original<object>(), uploadFile }))
const request = vi.hoisted(() => vi.fn())
vi.mock('@/utils/request', () => ({ ask: request, askList: request, act: request }))

beforeEach(() => {
  vi.useFakeTimers()
  messages.notice = undefined
  request.mockReset()
})
afterEach(() => void vi.useRealTimers())

/** The message that a check shows; nothing when it passes. */
const told = (isGood: boolean) => isGood ? messages.notice?.text : messages.notice?.text ?? 'refused in silence'

describe('checks', () => {
  it.each([
    [checkMobile, '13912345678', undefined],
    [checkMobile, 'tel 13912345678', undefined],
    [checkMobile, '12912345678', '请输入正确的手机号!'],
    [checkMobile, '1380000000113912345678', '请输入正确的手机号!'],
    [checkMobile, '', '请输入手机号!'],
    [checkTel, '0571-12345678', undefined],
    [checkTel, '010-12345678', undefined],
    [checkTel, '057112345678', undefined],
    [checkTel, '057112345678,801', undefined],
    [checkTel, '+8657112345678', undefined],
    [checkTel, '0571123456789', '请输入正确的手机号!'],
    [checkTel, '01391234567', '请输入正确的手机号!'],
    [checkTel, '12345', '请输入正确的手机号!'],
    [checkTel, '13912345678', undefined],
    [checkTel, '113912345678', '请输入正确的手机号!'],
    [checkEmail, 'li.ming_1-a@mail.example-shop.com', undefined],
    [checkEmail, 'li+invoices@li-trading.company', undefined],
    [checkEmail, 'li..ming@mail.com', '请输入正确的邮箱!'],
    [checkEmail, 'li.ming@mail', '请输入正确的邮箱!'],
    [checkEmail, `${'a'.repeat(50_000)}!`, '请输入正确的邮箱!'],
    [checkIdentity, '11010519491231002x', undefined],
    [checkIdentity, '110105491231002 and more', undefined],
    [checkIdentity, '11010520050115123', '请输入正确的身份证号'],
    [checkIdentity, '110105199013310021', '请输入正确的身份证号'],
    [checkPwd, 'a b', '密码最少6位哦～'],
    [checkPwd, 'a'.repeat(21), '密码最多20位哦～'],
    [checkPwd, '密码abcdef', '密码不可以有中文哦～'],
    [checkPwd, 'abc def', '密码中不可以有空格哦～'],
    [checkPwd, '<abc&"\'>', undefined],
  ])('the message for $1 is $2', (check, value, message) => {
    expect(told(check(value))).toBe(message)
  })

  it.each([
    ['\u202d+86 138 0013 8000\u202c', '13800138000'],
    ['0086-138-0013-8000', '13800138000'],
    ['13800138000@qq.com', '13800138000@qq.com'],
    ['wang13800138000', 'wang13800138000'],
    ['王13800138000', '王13800138000'],
  ])('the account %s is %s', (text, account) => {
    expect(plainMobile(text)).toBe(account)
  })

  it('names the field in the message', () => {
    expect(told(checkMobile('', '联系电话'))).toBe('请输入联系电话!')
    expect(told(checkMobile('1', '联系电话'))).toBe('请输入正确的联系电话!')
  })

  it.each([['ab12', true], ['ab1', '请输入正确的图形验证码'], ['', '请输入图形验证码']])('checks the captcha text "%s": %s', (code, answer) => {
    expect(checkImgCode(code)).toBe(answer)
  })

  it.each(['买家很满意！1#*', '©2024 ¥9.9', 'uA9'])('finds no emoji in %s', (text) => expect(validatorEmoji(text)).toBe(true))
  it.each(['好😀', '🀄', '🪐', '1️⃣', '→', '✔', '㊙️', '〰'])('finds the emoji in %s', (text) => expect(validatorEmoji(text)).toBe(false))
})

describe('formats', () => {
  it.each([
    [12.345, '12', '.34'], ['0.5', '0', '.50'], [12, '12', '.00'], ['', '', '.00'],
  ])('splits the price "%s" into "%s" and "%s"', (value, int, decimal) => {
    expect([getPartNumber(value, 'int'), getPartNumber(value, 'decimal'), getPartNumber(value, 'all')]).toEqual([int, decimal, int + decimal])
  })
  it('returns 0 for a missing price', () => expect(getPartNumber(null, 'decimal')).toBe(0))

  it.each([[10_000, 10_000], [10_001, '1w'], [12_345, '1.2w'], [12_500, '1.3w'], [20_000, '2w']])('shortens %i to %s', (number, text) => {
    expect(formatW(number)).toBe(text)
  })
  it.each([[9999, 9999], ['15000', '1.5w'], [10_000, '1w'], [12_345, '1.23w'], [99_999, '10w']])('shortens %s to %s in a live room', (number, text) => {
    expect(initNum(number)).toBe(text)
  })

  it('hides the middle of a phone number', () => expect(replaceConByPosition('13912345678', 4, 6, '****')).toBe('139****5678'))

  it('writes dates by a pattern', () => {
    const date = new Date(2024, 2, 5, 4, 7, 9, 8)
    expect(format(date, 'yyyy-MM-dd hh:mm:ss')).toBe('2024-03-05 04:07:09')
    expect(format(date, 'yy/M/d h:m:s q S, MM')).toBe('24/3/5 4:7:9 1 8, MM')
    expect(formatChatTime('2024-03-05 14:07:00')).toBe('2024年03月05日 14:07')
  })

  it.each([
    ['2024-03-05 14:07:09', new Date(2024, 2, 5, 14, 7, 9)],
    ['2024-03-05', new Date(2024, 2, 5)],
    ['2024/3/5 4:07', new Date(2024, 2, 5, 4, 7)],
    ['', undefined], [undefined, undefined], ['soon', undefined],
  ])('reads "%s" as local time', (text, date) => expect(localTime(text)).toEqual(date))

  it.each(['Asia/Shanghai', 'Asia/Tokyo', 'America/Los_Angeles'])('compares the server\'s times correctly on a phone in the time zone %s', (zone) => {
    vi.stubEnv('TZ', zone)
    vi.useFakeTimers({ now: Date.UTC(2024, 4, 1, 2, 20, 30) })
    expect(new Date(mallNow())).toEqual(localTime('2024-05-01 10:20:30'))
    expect(['2024-05-01 10:20:30', '2024-05-01 10:20', '2024-05-01', '2024-05-01 10:20:20'].map((text) => isMadeSince(text, Date.now()))).toEqual([true, true, true, false])
    vi.useRealTimers()
    vi.unstubAllEnvs()
  })

  it('removes only the first separator from an address', () => {
    expect(formatAddressAll('西湖#@#北门#@#近茶馆')).toBe('西湖北门#@#近茶馆')
  })
})

it('shows nothing for an empty message', () => {
  msg('')
  msg(undefined)
  expect(messages.notice).toBeUndefined()
})

describe('taps', () => {
  it('run an action at most once in 1.5 seconds', () => {
    const publish = vi.fn()
    const tap = frequentyleClick(publish)
    tap('first')
    vi.advanceTimersByTime(1499)
    tap('second')
    vi.advanceTimersByTime(1)
    tap('third')
    expect(publish.mock.calls).toEqual([['first'], ['third']])
  })

  it('can\'t repeat an action until it is released', async () => {
    const releases: (() => void)[] = []
    const submit = preventMutiClick((release) => releases.push(release))
    await submit()
    await submit()
    expect(releases).toHaveLength(1)
    releases[0]!()
    await submit()
    // The first run releases its lock a second time. This must not release the second run's lock.
    releases[0]!()
    await submit()
    expect(releases).toHaveLength(2)
  })

  it.each([
    ['throws', () => { throw new Error('lost') }],
    ['rejects', () => Promise.reject(new Error('lost'))],
  ])('can repeat an action that %s', async (_, fail) => {
    const action = vi.fn(fail)
    const submit = preventMutiClick(action)
    await expect(submit()).rejects.toThrow('lost')
    await expect(submit()).rejects.toThrow('lost')
    expect(action).toHaveBeenCalledTimes(2)
  })

  it('in quick succession run an action once, with the last arguments', () => {
    const send = vi.fn()
    const wrapped = deBounce(send, 500)
    wrapped(1)
    vi.advanceTimersByTime(499)
    wrapped(2)
    vi.advanceTimersByTime(499)
    expect(send).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1)
    expect(send.mock.calls).toEqual([[2]])
  })
})

describe('lists and texts', () => {
  it.each([[{ current: 2, pageSize: 10, total: 20 }, false], [{ current: 2, pageSize: 10, total: 21 }, true]])('the page %o is followed by more: %s', (pagination, hasMore) => {
    expect(checkPaginationHasMore(pagination)).toBe(hasMore)
  })

  it('finds the rows that are new in a list', () => {
    expect(arrCom<{ winId: number | string }>([{ winId: 1 }], [{ winId: '1' }, { winId: 2 }], 'winId')).toEqual([{ winId: 2 }])
    expect(arrCom([{ winId: 1 }], [], 'winId')).toEqual([])
  })

  it('copies a record deeply, with renamed and omitted fields', () => {
    const row = { id: 1, specs: [{ name: '红' }], secret: 2 }
    const copy = diyClone(row, { id: 'skuId' }, ['secret'])
    copy.specs[0]!.name = '蓝'
    expect(copy).toEqual({ skuId: 1, specs: [{ name: '蓝' }] })
    expect(row.specs[0]!.name).toBe('红')
  })

  it('reads a field from the URL of a scanned code', () => {
    expect(getSceneParam('https://a.example/p?gid=5&x=1?gid=6', 'gid')).toBe('5')
    expect(getSceneParam('gid=5', 'gid')).toBe('')
  })

  it('turns stored rich text into HTML, and removes only one level of escapes', () => {
    expect(quillEscapeToHtml('&lt;IMG&GT;&lt;img src=&quot;a&quot;&gt;&nbsp;&amp;lt;')).toBe('<IMG><img class=\'rich_text_image\' src="a"> &lt;')
    expect(quillEscapeToHtml(undefined)).toBe('')
  })

  it('recognizes search highlights, but no other tags', () => {
    expect(searchMarks('<b>新</b><font color="red">手机</font>壳<font>')).toEqual([
      { text: '<b>新</b>', isMarked: false }, { text: '手机', isMarked: true }, { text: '壳<font>', isMarked: false },
    ])
  })
})

describe('after the login, the user returns', () => {
  const tabs = ['/pages/index/index', '/pages/cart/cart', '/pages/user/user']
  const pages = [...tabs, '/pages/public/login', '/standard/product/detail'].map((path) => ({ path, load: () => Promise.reject() }))
  const paths = () => stack.map(({ path }) => path)

  it.each([
    ['to a tab page', { url: '/pages/cart/cart' }, ['/pages/cart/cart']],
    ['to the requested page, which replaces the login page', { url: '/standard/product/detail', query: { productId: 3 } }, ['/pages/index/index', '/standard/product/detail']],
    ['to the page below', { url: '' }, ['/pages/index/index']],
  ])('%s', (_, fromurl, expected) => {
    setPages(pages, tabs)
    replaceAll('/pages/index/index')
    openPage('/pages/public/login')
    storage.set('fromurl', fromurl)
    loginGoPage()
    expect(paths()).toEqual(expected)
    expect(currentRoute()?.query).toEqual('query' in fromurl ? { productId: '3' } : {})
  })

  it('to the user centre if there was no other page', () => {
    setPages(pages, tabs)
    replaceAll('/pages/public/login')
    loginGoPage()
    expect(paths()).toEqual(['/pages/user/user'])
  })
})

describe('the number of goods in the cart', () => {
  const store = (storeId: number, isLive: number, ...buyNums: number[]) =>
    ({ storeId, isLive, promotionCartGroupList: [{ cartList: buyNums.map((buyNum, index) => ({ productId: index + 1, buyNum })) }] })

  it('counts a guest\'s lines, not pieces; a login sends only the ordinary cart', async () => {
    tabBar.items = Array.from({ length: 5 }, () => ({ path: '', text: '', iconPath: '', selectedIconPath: '' }))
    expect(getUnLoginCartParam()).toBeUndefined()
    storage.set('cart_list', { storeCartGroupList: [store(1, 0, 5), store(2, 9, 1)] })
    storage.set('o2o_cart_list', { storeCartGroupList: [store(3, 0, 1)] })
    expect(await getCartNum()).toBe(3)
    expect(tabBar.items[3]!.badge).toBe('3')
    expect(getUnLoginCartParam()).toBe('[{"productId":1,"buyNum":5},{"productId":1,"buyNum":1,"isLive":9}]')
    expect(request).not.toHaveBeenCalled()
  })

  it('stays the same for a member if one of the carts can\'t be counted', async () => {
    useStore().saveUser({ memberId: 1 })
    request.mockResolvedValueOnce({ state: 200, data: 2 }).mockResolvedValueOnce({ state: 200, data: 1 })
    expect(await getCartNum()).toBe(3)
    request.mockResolvedValueOnce({ state: 200, data: 0 }).mockResolvedValueOnce({ state: 255 })
    expect(await getCartNum()).toBeUndefined()
    expect(tabBar.items[3]!.badge).toBe('3')
  })

  it('is the newest one, even if an older response arrives later', async () => {
    useStore().saveUser({ memberId: 1 })
    const answers: ((data: number) => void)[] = []
    request.mockImplementation(() => new Promise((resolve) => answers.push((data) => resolve({ state: 200, data }))))
    const older = getCartNum()
    await vi.waitFor(() => expect(answers).toHaveLength(2))
    const newer = getCartNum()
    await vi.waitFor(() => expect(answers).toHaveLength(4))
    for (const answer of answers.slice(2)) answer(2)
    expect(await newer).toBe(4)
    for (const answer of answers.slice(0, 2)) answer(1)
    expect(await older).toBe(4)
    expect(tabBar.items[3]!.badge).toBe('4')
  })
})

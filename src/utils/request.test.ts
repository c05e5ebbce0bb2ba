import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import config from '@/config'
import { replaceAll, setPages, stack, storage, TransportError } from '@/shell'
import { useStore, type Role } from '@/store'
import { fakeMall } from './fakeMall'
import { act, ask as question, askList, type Answer, type RequestOptions } from './request'

const network = vi.hoisted(() => ({ getStatus: vi.fn(async () => ({ connectionType: 'wifi' })) }))
vi.mock('@capacitor/network', () => ({ Network: network }))

const login = '/pages/public/login'
const offline = '/standard/netNetwork/netNetwork'
const shop = '/pages/index/index'
const orders = '/subcontracting/order/list'
const workbench = '/vendor/index/storeIndex'
const load = async () => ({ default: {} })
setPages([login, offline, shop, orders, workbench].map((path) => ({ path, load })), [shop])

const list: RequestOptions = { url: 'v3/business/front/order/list' }
const pay: RequestOptions = { url: 'v3/business/front/orderPay/doPay', method: 'POST', data: { paySn: '7', payMethod: 'wxpay' } }
const recharge: RequestOptions = { url: 'v3/member/front/balanceRecharge/recharge', method: 'POST', data: { amount: 100 } }

/** The same request, but sent by `act`. The caller of `act` gets a login error as a response. */
const listed: RequestOptions = { ...list, method: 'GET' }

const changed = { state: 266, msg: '登录状态已变化，请重试' }
const minutes = 60_000

let mall: ReturnType<typeof fakeMall>

const signIn = (role: Role = 'member') =>
  useStore().login({ ...mall.tokens(role), memberId: 1, ...role === 'vendor' && { storeId: 5 } })

/** Waits until the request ends. 900 ms cover all its pauses, and the network is checked only after 1000 ms. */
const end = async <T>(call: Promise<T>): Promise<T> => {
  call.catch(() => {})
  await vi.advanceTimersByTimeAsync(900)
  return call
}
/** Requests with a method are sent by `act`, all others by `ask`. */
const request = (options: RequestOptions) => options.method ? act(options) : question(options)
const ask = (options: RequestOptions) => end(request(options))
const paths = () => stack.map(({ path }) => path)

beforeEach(() => {
  vi.useFakeTimers()
  mall = fakeMall()
  replaceAll(shop)
})
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

describe('sending a request', () => {
  const form = { 'Content-Type': 'application/x-www-form-urlencoded' }
  const json = { 'Content-Type': 'application/json' }
  const language = { Language: 'zh' }
  const source = { 'Terminal-Source': '3' }
  const token = { Authorization: 'Bearer member-a1' }

  it.each<[string, Partial<RequestOptions>, Record<string, string>]>([
    ['an ordinary request', {}, { ...form, ...language, ...source, ...token }],
    ['a JSON request', { header: json }, { ...json, ...source, ...token }],
    ['a request with an empty header', { header: {} }, { ...source, ...token }],
    ['a binary request', { responseType: 'arraybuffer', header: json }, { ...language, ...source, ...token }],
    ['a request with its own token', { header: { authorization: 'Bearer old' } }, { ...source, ...token }],
    ['a request without a token', { withoutToken: true, header: { AUTHORIZATION: 'Bearer old' } }, source],
    ['a login', { url: 'v3/frontLogin/oauth/token' }, { ...form, ...language, ...source }],
    ['a logout', { url: 'v3/frontLogin/oauth/logout' }, { ...form, ...language, ...source, ...token }],
  ])('sets the right headers for %s', async (_, options, header) => {
    signIn()
    await ask({ ...list, ...options })
    expect(mall.received[0]!.header).toEqual(header)
  })

  it('uses the server\'s URL, and the data from the moment of the call', async () => {
    signIn()
    const data = { amount: 100 }
    const call = request({ ...recharge, data })
    data.amount = 999
    await end(call)
    expect(mall.received[0]).toMatchObject({ method: 'POST', url: `${config.apiUrl}${recharge.url}`, body: 'amount=100' })
  })
})

describe('receiving a response', () => {
  it.each([
    [{ state: 255, msg: '库存不足' }, { state: 255, msg: '库存不足' }],
    [{ state: 270, msg: '「某词」', data: 1 }, { state: 270, msg: '操作失败，输入的文本包含敏感信息「某词」，请修改后重新操作', data: 1 }],
  ])('returns the response %o as %o', async (reply, expected) => {
    mall.reply('list', reply)
    expect(await ask(list)).toEqual(expected)
  })

  it('replaces null by an empty list or undefined, unless the request keeps null values', async () => {
    signIn()
    const answer = { state: 200, msg: null, data: { goodsList: null, list: [{ price: null, stock: 0, childList: null }], tags: ['a', null] } }
    const told = { state: 200, msg: undefined, data: { goodsList: [], list: [{ price: undefined, stock: 0, childList: [] }], tags: ['a', undefined] } }
    mall.reply('list', answer)
    expect(await ask(list)).toStrictEqual(told)
    mall.reply('list', answer)
    expect(await ask({ ...list, keepNulls: true })).toStrictEqual(answer)
  })

  it.each<[string, Partial<RequestOptions>, object]>([
    ['an empty page if a page of a list was requested', { data: { current: 1, pageSize: 10 } }, { state: 200, data: { list: [], pagination: { total: 0 } } }],
    ['an empty list if all rows were requested', { data: { pageSize: 1000 } }, { state: 200, data: { list: [] } }],
    ['a success if the data may be empty', { mayBeEmpty: true }, { state: 200 }],
    ['a success if the request was an action', { method: 'POST' }, { state: 200 }],
  ])('returns a success without data as %s', async (_, options, expected) => {
    signIn()
    mall.reply('list', { state: 200, data: null })
    expect(await ask({ ...list, ...options })).toMatchObject(expected)
  })

  it('returns an empty list for a requested list without data', async () => {
    signIn()
    mall.reply('list', { state: 200, data: null })
    expect(await end(askList(list))).toMatchObject({ state: 200, data: [] })
    mall.reply('list', { state: 255, msg: '稍后再试' })
    expect(await end(askList(list))).toEqual({ state: 255, msg: '稍后再试' })
  })

  it('returns a picture as bytes', async () => {
    const bytes = await end(question({ ...list, withoutToken: true, responseType: 'arraybuffer' }))
    expect(bytes).toBeInstanceOf(ArrayBuffer)
  })
})

describe('the token of a request', () => {
  it.each<[string, string, Role]>([
    ['seller', workbench, 'vendor'],
    ['seller', orders, 'member'],
    ['member', workbench, 'member'],
  ])('for a %s on the page %s is that of the %s', async (account, page, role) => {
    signIn('member')
    signIn('vendor')
    if (account === 'member') signIn('member')
    replaceAll(page)
    await ask(list)
    expect(mall.log).toEqual([`list ${role}-a1`])
  })

  it('is that of the page that sent the request, even if another page opens at once', async () => {
    signIn('member')
    signIn('vendor')
    for (const [page, next] of [[workbench, orders], [orders, workbench]] as const) {
      replaceAll(page)
      const call = request(list)
      replaceAll(next)
      await end(call)
    }
    expect(mall.log).toEqual(['list vendor-a1', 'list member-a1'])
  })

  it('is the seller\'s for the sellers\' API, even below a buyers\' page', async () => {
    signIn('member')
    signIn('vendor')
    replaceAll(orders)
    await ask({ url: 'v3/goods/seller/goods/list' })
    expect(mall.log).toEqual(['list vendor-a1'])
  })
})

describe.each<Role>(['member', 'vendor'])('the tokens of a %s', (role) => {
  beforeEach(() => {
    signIn(role)
    if (role === 'vendor') replaceAll(workbench)
  })

  it('are refreshed once after 58 minutes, before any waiting request is sent', async () => {
    vi.setSystemTime(Date.now() + 58 * minutes)
    const answers = await end(Promise.all([request(list), request(pay), request(recharge)]))
    expect(answers.map(({ state }) => state)).toEqual([200, 200, 200])
    expect(mall.log).toEqual(['token', `list ${role}-a2`, `doPay ${role}-a2`, `recharge ${role}-a2`])
    expect(Object.fromEntries(new URLSearchParams(mall.received[0]!.body))).toEqual({ grant_type: 'refresh_token', refresh_token: `${role}-r1`, source: '3' })
    expect(useStore().userInfo).toMatchObject({ [`${role}_refresh_token`]: `${role}-r2` })
    expect(storage.get('userInfo')).toMatchObject({ [`${role}_access_token`]: `${role}-a2` })
  })

  it('are up to date in the body of each request, even if the request is repeated', async () => {
    vi.setSystemTime(Date.now() + 58 * minutes)
    mall.reply('list', { state: 266 })
    await end(act({ ...list, proof: ({ access_token: key }) => ({ key }) }))
    expect(mall.received.filter(({ name }) => name === 'list').map(({ body }) => body)).toEqual([`key=${role}-a2`, `key=${role}-a3`])
  })

  it('are refreshed once if several requests are refused, and each request is repeated', async () => {
    mall.forget(role)
    const answers = await end(Promise.all([request(list), request({ url: 'v3/x/cart' })]))
    expect(answers.map(({ state }) => state)).toEqual([200, 200])
    expect(mall.log).toEqual([`list ${role}-a1`, `cart ${role}-a1`, 'token', `list ${role}-a2`, `cart ${role}-a2`])
  })
})

it('repeats a refused request at once if the tokens have been refreshed meanwhile', async () => {
  signIn()
  mall.forget('member')
  const late = request({ url: 'v3/x/late' })
  mall.reply('late', () => {
    useStore().updateToken({ role: 'member', access_token: 'member-a2', refresh_token: 'member-r2' })
    return { state: 266 }
  })
  mall.reply('late', { state: 200, data: 1 })
  expect(await end(late)).toEqual({ state: 200, data: 1 })
  expect(mall.log).toEqual(['late member-a1', 'late member-a2'])
})

describe('a payment refused because of its token', () => {
  beforeEach(() => {
    signIn()
    mall.forget('member')
  })

  it.each(['orderOperate/submit', 'orderOperate/balanceSubmit', 'orderPay/doPay'])('%s with a pay number is looked up instead of being repeated', async (path) => {
    const payInfo = { state: 200, msg: '', data: { paySn: '7', dealState: 3 } }
    for (let time = 0; time < 3; time++) mall.reply('payInfo', payInfo)
    const answer = await ask({ ...pay, url: `v3/business/front/${path}` })
    expect(answer).toEqual({ state: 255, msg: '登录已恢复，请确认订单状态', authRetrySkipped: true, authPayInfo: payInfo })
    expect(mall.log).toEqual([`${path.split('/')[1]} member-a1`, 'token', 'payInfo member-a2'])
    expect(mall.received[2]).toMatchObject({ method: 'GET', url: `${config.apiUrl}v3/business/front/orderPay/payInfo?paySn=7&payFrom=1` })
  })

  it.each<[string, object | 'page', Partial<Answer>, boolean]>([
    ['is already paid', { state: 267, msg: '订单已支付' }, { state: 255, msg: '订单已支付', authPayInfo: { state: 267, msg: '订单已支付' } as Answer }, true],
    ['can\'t be read', 'page', { state: 255, msg: '登录已恢复，请确认订单状态', authPayInfo: { state: 255, msg: '订单状态查询失败，请稍后重试' } as Answer }, true],
    ['is refused as well', { state: 266, msg: '请登录' }, { state: 266, msg: '请登录', authPayInfo: { state: 266, msg: '请登录' } as Answer }, false],
  ])('returns the look-up\'s result if the order %s', async (_, payInfo, expected, staysLoggedIn) => {
    for (let time = 0; time < 3; time++) mall.reply('payInfo', payInfo)
    const call = ask(pay)
    await vi.advanceTimersByTimeAsync(5000)
    expect(await call).toEqual({ ...expected, authRetrySkipped: true })
    expect(useStore().hasLogin).toBe(staysLoggedIn)
  })

  it('isn\'t repeated without a pay number', async () => {
    expect(await ask(recharge)).toEqual({ state: 255, msg: '登录已恢复，请先确认操作结果后再操作', authRetrySkipped: true })
    expect(mall.log).toEqual(['recharge member-a1', 'token'])
  })

  it('is repeated if the request only creates an order', async () => {
    expect(await ask({ url: 'v3/business/front/orderOperate/submit', method: 'POST', data: { cartIds: 3 } })).toMatchObject({ state: 200 })
    expect(mall.log).toEqual(['submit member-a1', 'token', 'submit member-a2'])
    expect(mall.received[2]!.body).toBe('cartIds=3')
  })

  it.each([
    [true, { state: 200, data: 'recharge' }, 3],
    [{ state: 200, msg: '已到账', data: 100 }, { state: 200, msg: '已到账', data: 100 }, 2],
    [false, { state: 255, msg: '请先确认操作结果后再操作', authRetrySkipped: true }, 2],
  ])('is repeated or not as the caller decides: %o', async (word, expected, sent) => {
    expect(await ask({ ...recharge, beforeAuthRetry: async () => word })).toEqual(expected)
    expect(mall.log).toHaveLength(sent)
  })
})

describe('a failed token refresh', () => {
  const failed = { state: 255, msg: '登录续期失败，请稍后重试' }
  const busy = { state: 255, msg: '系统繁忙' }

  describe.each([
    ['before the first send', () => vi.setSystemTime(Date.now() + 58 * minutes), [] as string[]],
    ['after a refusal', () => mall.forget('member'), ['doPay member-a1']],
  ])('%s', (_, age, sent) => {
    it.each<[object | null | 'page', object]>([
      [{ state: 200, data: {} }, failed],
      [{ state: 200, data: { access_token: 'a', refresh_token: '' } }, failed],
      [{ state: 200, data: { access_token: 'a', refresh_token: 7 } }, failed],
      [{ state: 267, msg: '' }, failed],
      [null, failed],
      ['page', failed],
      [busy, busy],
    ])('with the response %o returns %o and keeps the login', async (reply, expected) => {
      signIn()
      age()
      const user = useStore().userInfo
      mall.reply('token', reply)
      expect(await ask(pay)).toEqual(expected)
      expect(mall.log).toEqual([...sent, 'token'])
      expect(useStore().userInfo).toEqual(user)
    })

    it('with the state 266 ends the login, once for all requests', async () => {
      signIn()
      age()
      replaceAll(orders, { state: 1 })
      const refusal = { state: 266, msg: '登录已过期' }
      mall.reply('token', refusal)
      expect(await end(Promise.all([request(pay), request(pay)]))).toEqual([refusal, refusal])
      expect(mall.log).toEqual([...sent, ...sent, 'token'])
      expect(useStore().hasLogin).toBe(false)
      expect(storage.get('fromurl')).toEqual({ url: orders, query: { state: '1' } })
      expect(paths()).toEqual([orders, login])
    })
  })

  it.each<[string, object]>([['has expired', { state: 266, msg: '登录已过期' }], ['can\'t be refreshed at the moment', busy]])('makes a read request throw an error if the login %s', async (_, reply) => {
    signIn()
    mall.forget('member')
    mall.reply('token', reply)
    await expect(ask(list)).rejects.toMatchObject(new TransportError('request:fail login', String((reply as Answer).msg)))
  })

  it('is repeated for the next request', async () => {
    signIn()
    mall.forget('member')
    mall.reply('token', 'drop')
    await expect(ask(list)).rejects.toThrow(TransportError)
    expect(await ask(list)).toMatchObject({ state: 200 })
  })
})

describe('a login that can\'t be refreshed', () => {
  it('ends if requests are refused with the new token, too, and opens one login page', async () => {
    signIn()
    mall.forget('member')
    for (const name of ['list', 'cart']) for (const _ of [1, 2]) mall.reply(name, { state: 266, msg: '请登录' })
    const answers = await end(Promise.all([request(listed), request({ url: 'v3/x/cart', method: 'GET' })]))
    expect(answers.map(({ state }) => state)).toEqual([266, 266])
    expect(mall.log).toHaveLength(5)
    expect(useStore().loginSessionVersion).toBe(2)
    expect(paths()).toEqual([shop, login])
  })

  it('ends at once without a refresh token', async () => {
    useStore().login({ access_token: 'member-a0', refresh_token: '' })
    expect(await ask(pay)).toEqual({ state: 266, msg: '请先登录' })
    expect(mall.log).toEqual(['doPay member-a0'])
    expect(useStore().hasLogin).toBe(false)
  })

  it('opens no second login page, and doesn\'t change the page to return to', async () => {
    signIn()
    mall.forget('member')
    replaceAll(login)
    mall.reply('token', { state: 266 })
    await ask(listed)
    expect(useStore().hasLogin).toBe(false)
    expect(paths()).toEqual([login])
    expect(storage.get('fromurl')).toBeUndefined()
  })

  it('isn\'t ended by a refused request of a guest or a refused logout', async () => {
    expect(await ask(list)).toMatchObject({ state: 266 })
    signIn()
    mall.forget('member')
    expect(await ask({ url: 'v3/frontLogin/oauth/logout' })).toMatchObject({ state: 266 })
    expect(mall.log).toEqual(['list', 'logout member-a1'])
    expect(useStore().hasLogin).toBe(true)
  })
})

describe.each<[string, () => void]>([
  ['another login', () => useStore().login({ access_token: 'other-a', refresh_token: 'other-r', memberId: 2 })],
  ['an identity switch', () => useStore().loginRole({ role: 'vendor', access_token: 'other-a', refresh_token: 'other-r', storeId: 5 })],
  ['a logout', () => useStore().logout()],
])('%s', (_, change) => {
  const old = () => vi.setSystemTime(Date.now() + 58 * minutes)
  const dead = () => mall.forget('member')
  const refusal = { state: 266, msg: '请登录' }

  it.each<[string, RequestOptions, () => void, string, object, string[]]>([
    ['the refresh before the first send', pay, old, 'token', changed, ['token']],
    ['the first send', pay, dead, 'doPay', refusal, ['doPay member-a1']],
    ['the refresh after a refusal', listed, dead, 'token', changed, ['list member-a1', 'token']],
    ['the look-up of a payment', pay, dead, 'payInfo', changed, ['doPay member-a1', 'token', 'payInfo member-a2']],
  ])('during %s ends the request, and stays in effect', async (_, call, prepare, during, expected, log) => {
    signIn()
    prepare()
    let user = {}
    mall.reply(during, () => {
      change()
      user = useStore().userInfo
    })
    expect(await ask(call)).toEqual(expected)
    expect(mall.log).toEqual(log)
    expect(useStore().userInfo).toEqual(user)
    expect(paths()).toEqual([shop])
  })

  it.each([
    ['first', old, changed, ['token']],
    ['second', dead, refusal, ['list member-a1', 'token']],
  ])('just after the refresh prevents the request from being sent for the %s time', async (_, prepare, expected, log) => {
    signIn()
    prepare()
    useStore().$onAction(({ name, after }) => void (name === 'updateToken' && after(change)))
    expect(await ask(listed)).toEqual(expected)
    expect(mall.log).toEqual(log)
  })

  it('while the caller decides prevents a payment from being repeated', async () => {
    signIn()
    dead()
    const beforeAuthRetry = async () => {
      change()
      return true as const
    }
    expect(await ask({ ...recharge, beforeAuthRetry })).toEqual(changed)
    expect(mall.log).toEqual(['recharge member-a1', 'token'])
  })

  it('isn\'t affected by the refusal of an earlier request', async () => {
    signIn()
    dead()
    let version = 0
    mall.reply('list', refusal)
    mall.reply('list', () => {
      change()
      version = useStore().loginSessionVersion
      return refusal
    })
    expect(await ask(listed)).toEqual(refusal)
    expect(useStore().loginSessionVersion).toBe(version)
    expect(paths()).toEqual([shop])
  })
})

describe('a request without a response', () => {
  const lost = async (call: Promise<unknown>) => {
    const outcome = call.then(() => 'answered', (error) => error instanceof TransportError ? 'lost' : 'failed')
    await vi.advanceTimersByTimeAsync(20_000)
    return outcome
  }

  it.each<[string, RequestOptions, ('drop' | 'page' | object | null)[], string, number]>([
    ['a read request is repeated', list, ['drop', 'page'], 'answered', 3],
    ['a read request is sent three times at most', list, ['drop', 'page', null, 'drop'], 'lost', 3],
    ['a record without a state counts as no response', list, [{ status: 502 }], 'answered', 2],
    ['a record with the code 200 counts as a success', list, [{ code: 200, data: [] }], 'answered', 1],
    ['a record with the code 502 counts as no response', list, [{ code: 502 }], 'answered', 2],
    ['a read request is repeated after a success without data', list, [{ state: 200, data: null }], 'answered', 2],
    ['an action is sent only once', pay, ['drop'], 'lost', 1],
    ['an action counts as lost if a gateway returns a page', pay, ['page'], 'lost', 1],
    ['an action is sent only once, even as a GET request', { url: 'v3/x/receive', method: 'GET' }, ['drop'], 'lost', 1],
  ])('%s', async (_, options, replies, end, times) => {
    signIn()
    for (const reply of replies) mall.reply(options.url.split('/').at(-1)!, reply)
    expect(await lost(request(options))).toBe(end)
    expect(mall.received).toHaveLength(times)
  })

  it('isn\'t repeated without a network or after a logout', async () => {
    signIn()
    network.getStatus.mockResolvedValueOnce({ connectionType: 'none' })
    mall.reply('list', 'drop')
    expect(await lost(request(list))).toBe('lost')
    mall.reply('list', 'drop')
    const call = lost(request(list))
    await vi.advanceTimersByTimeAsync(200)
    useStore().logout()
    expect(await call).toBe('lost')
    expect(mall.received).toHaveLength(2)
  })
})

it.each([
  ['the first send', 'doPay', ['doPay member-a1']],
  ['the refresh', 'token', ['doPay member-a1', 'token']],
])('a connection lost during %s rejects the payment without another attempt, and keeps the login', async (_, name, log) => {
  signIn()
  mall.forget('member')
  mall.reply(name, 'drop')
  await expect(ask(pay)).rejects.toThrow(TransportError)
  expect(mall.log).toEqual(log)
  expect(useStore().hasLogin).toBe(true)
})

it('times out after 20 seconds, even if the request can\'t be cancelled', async () => {
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  const end = expect(request(pay)).rejects.toMatchObject({ errMsg: 'request:fail timeout' })
  await vi.advanceTimersByTimeAsync(20_000)
  await end
})

describe('the network check', () => {
  const wait = async (time: number) => {
    await vi.advanceTimersByTimeAsync(time)
    await vi.dynamicImportSettled()
  }
  beforeEach(() => {
    network.getStatus.mockClear()
    network.getStatus.mockResolvedValue({ connectionType: 'none' })
  })

  it('runs once for ten requests, a second after the last one', async () => {
    for (let count = 0; count < 10; count += 1) {
      void request(list)
      await wait(90)
    }
    await wait(900)
    expect(network.getStatus).not.toHaveBeenCalled()
    await wait(10)
    expect(network.getStatus).toHaveBeenCalledOnce()
    expect(paths()).toEqual([shop, offline])
  })

  it('opens no second offline page', async () => {
    replaceAll(offline)
    void request(list)
    await wait(1000)
    expect(paths()).toEqual([offline])
  })

  it('is skipped once if the page guard has just checked the network', async () => {
    storage.set('configRoue', 1)
    void request(list)
    await wait(1000)
    expect(paths()).toEqual([shop])
    expect(storage.get('configRoue')).toBeUndefined()
    void request(list)
    await wait(1000)
    expect(paths()).toEqual([shop, offline])
  })
})

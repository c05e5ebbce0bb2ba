// @vitest-environment-options { "settings": { "fetch": { "disableSameOriginPolicy": true } } }
import { io } from 'socket.io-client'
import { afterAll, beforeEach, expect, it } from 'vitest'
import { password } from './areas/accounts'
import { captchaText } from './areas/codes'
import { drawDigits } from './png'
import { startMall } from './server'

const demo = await startMall()
const { mall } = demo
afterAll(demo.close)
beforeEach(() => mall.reset())

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each endpoint returns another type
interface Answer { state: number, msg: string, data: any }

const call = async (path: string, body?: RequestInit['body'], token?: string, type?: string): Promise<Answer> => {
  const headers = { ...token && { authorization: `Bearer ${token}` }, ...type && { 'content-type': type } }
  return (await fetch(`${demo.url}/${path}`, { method: body ? 'POST' : 'GET', body, headers })).json()
}
const form = (fields: Record<string, string>) => new URLSearchParams(fields)

const logIn = async (username: string, typed = password) => {
  const { data: { key } } = await call('v3/captcha/common/getCaptcha')
  return call('v3/frontLogin/oauth/token', form({ username, password: Buffer.from(typed).toString('base64'), verifyKey: key, verifyCode: captchaText(mall) }))
}
const refresh = (refresh_token: string, role = 'front') => call(`v3/${role}Login/oauth/token`, form({ grant_type: 'refresh_token', refresh_token }))
const info = (token: string) => call('v3/member/front/member/memberInfo', undefined, token)

it('ends access tokens after an hour, and accepts each refresh token once', async () => {
  const { data: { access_token, refresh_token } } = await logIn('13800000001')
  expect(await info(access_token)).toMatchObject({ state: 200, data: { memberId: 1, hasPayPassword: 1 } })

  demo.act('advance', { minutes: '60' })
  expect((await info(access_token)).state).toBe(266)
  const { data: fresh } = await refresh(refresh_token)
  expect((await info(fresh.access_token)).state).toBe(200)
  expect((await refresh(refresh_token)).state).toBe(266)
  expect((await refresh(fresh.refresh_token, 'seller')).state).toBe(266)

  demo.act('refuseRefresh', { state: '255' })
  expect((await refresh(fresh.refresh_token)).state).toBe(255)
  await call('v3/frontLogin/oauth/logout', form({ refresh_token: fresh.refresh_token }))
  expect((await info(fresh.access_token)).state).toBe(266)
})

it('refuses a wrong password, and a member who must bind a phone first', async () => {
  expect((await logIn('13800000001', 'wrong')).state).toBe(255)
  expect(await logIn('needs_phone')).toMatchObject({ state: 267, data: { u: expect.any(String) } })
})

it('switches an account between buyer and seller, and returns the store only to the seller', async () => {
  const { data: buyer } = await logIn('13800000011')
  expect(buyer).not.toHaveProperty('storeId')
  const { data: seller } = await call('v3/frontLogin/oauth/changeRole', form({ refreshToken: buyer.refresh_token, type: '1' }))
  expect(seller).toMatchObject({ role: 'vendor', storeId: 1002 })
  expect(seller).not.toHaveProperty('applyState')
  expect((await info(seller.access_token)).state).toBe(266)
  expect((await refresh(buyer.refresh_token)).state).toBe(200)

  const { data: back } = await call('v3/frontLogin/oauth/changeRole', form({ refreshToken: seller.access_token, type: '2' }))
  expect(back.role).toBe('member')
  expect(back).not.toHaveProperty('storeId')
})

it('returns settings in the requested order, with an empty value for unknown names', async () => {
  mall.settings.o2o_is_enable = '0'
  expect((await call('v3/system/front/setting/getSettings?names=nothing,basic_site_name,o2o_is_enable')).data).toEqual(['', 'Lumenda', '0'])
  expect((await call('v3/member/front/memberSetting/getSettingList?str=nothing,super_is_enable')).data)
    .toMatchObject([{ name: 'nothing', value: '' }, { value: '1' }])
})

it('reads the same fields from a form, JSON and a form with files', async () => {
  const path = 'v3/statistics/front/member/behavior/save?from=query'
  const files = new FormData()
  files.append('ids', '1,2')
  await call(path, form({ ids: '1,2' }))
  await call(path, JSON.stringify({ ids: [1, 2], nothing: null }), undefined, 'application/json')
  await call(path, files)
  expect(mall.requests.map(({ data }) => data)).toEqual(Array(3).fill({ from: 'query', ids: '1,2' }))
})

it('stores an uploaded picture and serves it', async () => {
  const { data: { access_token } } = await logIn('13800000001')
  const file = new FormData()
  file.append('file', new Blob([drawDigits('2468')], { type: 'image/png' }), 'photo.png')
  const { data } = await call('v3/oss/front/upload', file, access_token)
  expect(data).toMatchObject({ path: expect.stringMatching(/^\/uploads\/\d+\.png$/), width: 120, height: 44 })
  const shown = await fetch(data.url)
  expect(Buffer.from(await shown.arrayBuffer())).toEqual(drawDigits('2468'))
})

it('can delay a response, or carry out a request and drop the response', async () => {
  const { data: { access_token } } = await logIn('13800000001')
  demo.act('late', { path: 'memberInfo', ms: '80' })
  const start = performance.now()
  await info(access_token)
  expect(performance.now() - start).toBeGreaterThan(75)

  demo.act('drop', { path: 'updateInfo' })
  await expect(call('v3/member/front/member/updateInfo', form({ memberNickName: '新名' }), access_token)).rejects.toThrow()
  expect(mall.members[0].memberNickName).toBe('新名')
})

it('returns 404 for an unknown endpoint, and records the request', async () => {
  expect((await fetch(`${demo.url}/v3/nothing`)).status).toBe(404)
  expect(mall.unanswered).toEqual(['GET v3/nothing'])
})

const chat = (token?: string) => io(`${demo.url.replace('http', 'ws')}/chat/`, { transports: ['websocket'], forceNew: true, auth: { token } })

it('notifies the buyer of a message from the store', async () => {
  const buyer = chat((await logIn('13800000001')).data.access_token)
  const told = new Promise((resolve) => buyer.on('contact_change', resolve))
  buyer.on('get_room_info', () => demo.act('storeSays', { memberId: '1', storeId: '1002', text: '在的' }))
  buyer.on('connect', () => buyer.emit('connect_success', { storeId: 1002, userId: 1, role: 1 }))
  expect(await told).toMatchObject({ storeName: '星曜手机官方店', receiveMsgNumber: 1, msgContent: '{"content":"在的"}' })
  buyer.close()
})

it('disconnects guests and members with a false identity from the chat', async () => {
  const stranger = chat()
  await new Promise((resolve) => stranger.on('connect_error', resolve))
  const { data: { access_token } } = await logIn('13800000002')
  for (const identity of [{ storeId: 1002, userId: 1, role: 1 }, { storeId: 1002, userId: 111, role: 2 }]) {
    const member = chat(access_token)
    member.on('connect', () => member.emit('connect_success', identity))
    expect(await new Promise((resolve) => member.on('disconnect', resolve))).toBe('io server disconnect')
  }
})

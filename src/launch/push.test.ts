import { beforeEach, expect, it, vi } from 'vitest'
import { phone, storage, type PushMessage } from '@/shell'

const shell = vi.hoisted(() => ({ system: 'android', openPage: vi.fn() }))
vi.mock('@/shell/system', async (load) => ({ ...await load<object>(), get platform() { return shell.system } }))
vi.mock('@/shell/pages', async (load) => ({ ...await load<object>(), openPage: shell.openPage }))

const { appOperation } = await import('./operation')
const { useStore } = await import('@/store')

const listeners: Record<string, (message: PushMessage) => void> = {}
const push = {
  clientId: vi.fn(async () => 'id-1'),
  onClick: (listener: (message: PushMessage) => void) => void (listeners.click = listener),
  onReceive: (listener: (message: PushMessage) => void) => void (listeners.receive = listener),
  notify: vi.fn(),
  clearBadge: vi.fn(),
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  shell.system = 'android'
  phone.push = push
  appOperation()
})

const orderLink = { type: 'order_news', orderSn: '7' }
const order = ['/subcontracting/order/detail', { orderSn: '7' }]

it.each([
  ['a payload that is the link', 'android', 'click', { payload: orderLink }, order],
  ['a payload as text', 'android', 'click', { payload: JSON.stringify(orderLink) }, order],
  ['a link inside the payload', 'android', 'click', { payload: { type: 'red_notice', msgLinkInfo: JSON.stringify(orderLink) } }, order],
  ['an order of the points mall', 'android', 'click', { payload: { ...orderLink, orderType: 'integral_order' } }, ['/standard/point/order/detail', { orderSn: '7' }]],
  ['a refund', 'android', 'click', { payload: { type: 'refund_news' } }, ['/standard/refund/returnAndRefundList', { state: 0 }]],
  ['new coupons', 'android', 'click', { payload: { type: 'coupon_center' } }, ['/standard/coupon/couponCenter', {}]],
  ['an iOS message, whose category comes before the payload', 'ios', 'click', { payload: { type: 'red_notice' }, aps: { category: JSON.stringify(orderLink) } }, order],
  ['an unknown type', 'android', 'click', { payload: { type: 'toString' } }, undefined],
  ['a broken text', 'android', 'click', { payload: '{"type":' }, undefined],
  ['a message without payload', 'android', 'click', {}, undefined],
  ['a message that arrives on Android', 'android', 'receive', { payload: { msgLinkInfo: orderLink } }, order],
  ['a message that arrives without a link', 'android', 'receive', { payload: orderLink }, undefined],
  ['a message that arrives on iOS, which is first shown as a notification', 'ios', 'receive', { type: 'receive', payload: { msgLinkInfo: orderLink } }, undefined],
])('opens the right page, if any, for %s', (_what, system, event, message, expected) => {
  shell.system = system
  listeners[event]!(message)
  expect(shell.openPage.mock.calls).toEqual(expected ? [expected] : [])
  expect(push.notify).toHaveBeenCalledTimes(system === 'ios' && event === 'receive' ? 1 : 0)
})

it('opens only those pages for sellers that they can see without changing their identity', () => {
  useStore().login({ memberId: 1, storeId: 5, access_token: 'a', refresh_token: 'r', role: 'vendor' })
  for (const payload of [{ type: 'coupon_news' }, orderLink]) listeners.click!({ payload })
  expect(shell.openPage.mock.calls).toEqual([order])
})

it('requests the client ID until there is one', async () => {
  push.clientId.mockClear().mockResolvedValueOnce('null').mockResolvedValueOnce('null')
  appOperation()
  await vi.advanceTimersByTimeAsync(500)
  expect(storage.get('clientId')).toBe('null')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(storage.get('clientId')).toBe('id-1')
  expect(push.clientId).toHaveBeenCalledTimes(3)
})

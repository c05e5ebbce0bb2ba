import { beforeEach, expect, it, vi } from 'vitest'
import { storage } from '@/shell'

const mocks = vi.hoisted(() => ({ network: 'wifi', saveBehavior: vi.fn(async (_u: string) => {}) }))
vi.mock('@/api/statistics', () => ({ saveBehavior: mocks.saveBehavior }))
vi.mock('@/shell/network', () => ({ networkType: async () => mocks.network }))

const { kvrStatEvent, statAfterEachAction, updateStatCommonProperty } = await import('./stat')

const sent = () => mocks.saveBehavior.mock.calls.map(([u]) =>
  JSON.parse(new TextDecoder().decode(Uint8Array.from(atob(u), (sign) => sign.charCodeAt(0)))))

beforeEach(() => {
  mocks.network = 'wifi'
  mocks.saveBehavior.mockClear()
})

it('sends the member and the first known place with every event', async () => {
  updateStatCommonProperty({ memberId: 7 })
  await kvrStatEvent({ behaviorType: 'fol', storeId: 12 })
  storage.set('location', { location: '120.1,30.2', cityName: '杭州市' })
  await kvrStatEvent({ behaviorType: 'fol', storeId: 12 })
  storage.set('location', { location: '', cityName: '' })
  await kvrStatEvent({ behaviorType: 'reg' })
  const place = { location: '120.1,30.2', cityName: '杭州市' }
  expect(sent()).toEqual([
    { memberId: 7, behaviorType: 'fol', storeId: 12 },
    { memberId: 7, behaviorType: 'fol', storeId: 12, ...place },
    { memberId: 7, behaviorType: 'reg', ...place },
  ])
})

it('drops an event without a network', async () => {
  mocks.network = 'none'
  await kvrStatEvent({ behaviorType: 'reg' })
  expect(sent()).toEqual([])
})

it('reports a page view after 3 seconds, except for pages that report their own views', async () => {
  vi.useFakeTimers()
  const [home, cart, detail] = ['/pages/index/index', '/pages/cart/cart', '/standard/product/detail'].map((path) => ({ path }))
  statAfterEachAction(cart!, home)
  statAfterEachAction(detail!, cart)
  expect(storage.get('kvrStatCommonProperty')).toMatchObject({ pageUrl: expect.stringMatching(/[^/]\/standard\/product\/detail$/) })
  await vi.advanceTimersByTimeAsync(2999)
  expect(sent()).toEqual([])
  await vi.advanceTimersByTimeAsync(1)
  expect(sent()).toMatchObject([{ behaviorType: 'pv', pageUrl: expect.stringMatching(/cart$/), referrerPageUrl: expect.stringMatching(/index$/) }])
})

import { beforeEach, expect, it, vi } from 'vitest'
import { clearLaunchArguments, openWith, storage } from '@/shell'

const openPage = vi.hoisted(() => vi.fn())
vi.mock('@/shell/pages', async (load) => ({ ...await load<object>(), openPage }))

const { checkAppShareArgument, normalizeAppLivePath } = await import('./links')

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
})

it.each([
  ['/extra/live/livePlay?live_id=3', 'extra/live/livePlayApp?live_id=3'],
  ['extra/live/livePlay', 'extra/live/livePlayApp'],
  ['/extra/live/livePlayback?id=3', '/extra/live/livePlayback?id=3'],
  [undefined, ''],
])('turns the live room\'s path "%s" into "%s"', (url, path) => {
  expect(normalizeAppLivePath(url)).toBe(path)
})

const shared = (data: string) => JSON.stringify({ type: 'share', data })

it.each([
  ['qorvu://store?storeId=12&shopType=2', ['/extra/o2o/store/index', { storeId: '12' }], '12'],
  ['qorvu://store?storeId=12', ['/standard/store/shopHomePage', { vid: '12' }], '12'],
  [shared('extra/live/livePlay?live_id=3&from_share=1'), ['/extra/live/livePlayApp', { live_id: '3' }]],
  [shared('standard/product/detail?productId=5&goodsId=6&u=MQ=='), ['/standard/product/detail', { productId: '5', goodsId: '6', u: 'MQ==' }]],
  [shared('standard/store/shopHomePage?vid=12&type=preview&id=9'), ['/standard/store/shopHomePage', { vid: '12' }], '12'],
  [shared('pages/public/codeLogin?u=X1')],
  [shared('/pages/balance/add?type=ALIPAY&card=1')],
  [shared('constructor')],
  ['{"type":"other","data":"standard/rank/aggr"}'],
  ['{"type":"share"}'],
  ['null'],
  [''],
])('opens the page of a launch link once, if the page can be shared: "%s"', async (text, expected?: unknown[], storeId?: string) => {
  openWith(text)
  checkAppShareArgument()
  checkAppShareArgument()
  await vi.advanceTimersByTimeAsync(500)
  checkAppShareArgument()
  await vi.advanceTimersByTimeAsync(500)
  expect(openPage.mock.calls).toEqual(expected ? [expected] : [])
  expect(storage.get('storeId')).toBe(storeId)
  clearLaunchArguments()
})

import { beforeEach, expect, it, vi } from 'vitest'
import type { Permissions } from '@/shell'

const shell = vi.hoisted(() => ({ modal: vi.fn(async () => false), showBanner: vi.fn() }))
vi.mock('@/shell/system', async (load) => ({ ...await load<object>(), platform: 'android' }))
vi.mock('@/shell/messages', async (load) => ({ ...await load<object>(), ...shell }))

const { phone } = await import('@/shell')
const { getLocationWithPurpose, initAndroidPermissionPurpose, purposeOf, requestAndroidPermission } = await import('./app-permission-purpose')

const answering = (answer: Partial<Awaited<ReturnType<Permissions['request']>>>): Permissions => ({
  missing: async (names) => names,
  request: async () => ({ granted: [], deniedPresent: [], deniedAlways: [], ...answer }),
  openSettings: vi.fn(),
})

beforeEach(() => {
  vi.useFakeTimers({ now: Date.now() + 10_000, toFake: ['Date'] })
  vi.clearAllMocks()
  initAndroidPermissionPurpose()
})

it.each([
  ['the purpose if it matches the permission', ['ACCESS_FINE_LOCATION'], 'location.nearby', '位置权限申请说明', '申请位置权限，用于展示附近可配送商家和商品。'],
  ['the permission itself if the purpose doesn\'t match', ['CAMERA'], 'location.nearby', '相机权限申请说明', '申请相机权限，用于拍摄会员头像、商品或业务凭证，以及扫描二维码。'],
  ['several permissions', ['CAMERA', 'RECORD_AUDIO'], undefined, '相机权限、麦克风权限申请说明', /扫描二维码。\n申请麦克风权限/],
  ['an unknown permission', ['BODY_SENSORS'], undefined, '权限申请说明', /正在申请“BODY_SENSORS”权限/],
  ['a request that names no permission', [], undefined, '权限申请说明', /正在申请“当前功能所需”权限/],
] as const)('explains %s', (_what, names, purposeKey, title, content) => {
  const banner = purposeOf([...names], purposeKey)
  expect(banner.title).toBe(title)
  expect(banner.content).toMatch(content)
})

it.each([
  [1, { granted: ['CAMERA'] }, 0],
  [0, { granted: ['CAMERA'], deniedPresent: ['RECORD_AUDIO'] }, 0],
  [-1, { granted: ['CAMERA'], deniedAlways: ['RECORD_AUDIO'] }, 1],
])('returns %i, and offers the settings only after a permanent refusal', async (result, answer, dialogs) => {
  phone.permissions = answering(answer)
  expect(await requestAndroidPermission(['CAMERA', 'RECORD_AUDIO'], 'live.camera')).toBe(result)
  expect(shell.modal).toHaveBeenCalledTimes(dialogs)
  expect(shell.showBanner.mock.calls.map(([banner]) => Boolean(banner))).toEqual([true, false])
})

it('shows only one dialog for refusals in quick succession', async () => {
  phone.permissions = answering({ deniedAlways: ['CAMERA'] })
  for (const [wait, dialogs] of [[0, 1], [300, 1], [600, 2]] as const) {
    vi.setSystemTime(Date.now() + wait)
    await requestAndroidPermission('CAMERA', 'live.camera')
    expect(shell.modal).toHaveBeenCalledTimes(dialogs)
  }
})

it('doesn\'t request the position after the user has refused', async () => {
  phone.permissions = answering({ deniedPresent: ['ACCESS_FINE_LOCATION'] })
  phone.position = vi.fn()
  await expect(getLocationWithPurpose()).rejects.toEqual({ errMsg: 'permission denied' })
  expect(phone.position).not.toHaveBeenCalled()
})

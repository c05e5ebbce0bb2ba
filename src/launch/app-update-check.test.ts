import { beforeEach, expect, it, vi } from 'vitest'
import { phone, storage, type StoredKey } from '@/shell'

const shell = vi.hoisted(() => ({ openPage: vi.fn(), edition: { name: '1.0.1', code: '101' } }))
vi.mock('@/shell/app', async (load) => ({ ...await load<object>(), appEdition: async () => shell.edition }))
vi.mock('@/shell/pages', async (load) => ({ ...await load<object>(), openPage: shell.openPage }))

const { checkUpdate, compareVersion, offeredUpdate } = await import('./app-update-check')

it.each([
  ['1.0.0', '1.0.1', true],
  ['1.2', '1.10', true],
  ['1.9', '1.08', true],
  ['2.0', '1.10', false],
  ['1.2', '1.2.1', true],
  ['1.02', '1.2.1', false],
  ['1.2', '1.2', false],
  [100, 101, true],
  ['', '1.0', false],
])('version "%s" can be updated to "%s": %s', (old, next, isNewer) => {
  expect(compareVersion(old, next)).toBe(isNewer)
})

const offer = {
  version: '1.0.1', versionCode: '101', now_url: '', version_url: 'https://mall/app.apk?a=1&b=2#c', versionCode_url: 'https://mall/app.wgt',
  silent: 0, force: 1, net_check: 1, note: '<p>a & b</p>',
} as const

beforeEach(() => {
  shell.openPage.mockClear()
  phone.installer = { installPages: vi.fn() }
})

it.each([
  ['a newer package, which can be skipped', { version: '1.0.2' }, {}, { force: 0, now_url: offer.version_url }],
  ['a newer hot update, which can\'t be skipped', { versionCode: '102' }, {}, { force: 1, now_url: offer.versionCode_url }],
  ['no hot update for another package', { version: '1.0.0', versionCode: '102' }, {}, undefined],
  ['no hot update that is already installed', { versionCode: '102' }, { appVersion: { version: '1.0.1', versionCode: '102' } }, undefined],
  ['a hot update again after a new package has replaced it', { versionCode: '102' }, { appVersion: { version: '1.0.0', versionCode: '102' } }, { force: 1 }],
  ['no package that the user has skipped', { version: '1.0.2' }, { update_ignore: '1.0.2' }, undefined],
])('offers %s', async (_what, news, stored, expected) => {
  Object.entries(stored).forEach(([key, value]) => storage.set(key as StoredKey, value))
  expect(await checkUpdate({ ...offer, ...news })).toBe('')
  const text = shell.openPage.mock.calls[0]?.[1].updata_info
  if (expected) expect(offeredUpdate(text)).toMatchObject({ ...news, ...expected })
  else expect(text).toBeUndefined()
})

it('tells a user who checks for updates that there is none, or offers a skipped package again', async () => {
  expect(await checkUpdate(offer, 1)).toBe('当前版本已是最新')
  storage.set('update_ignore', '1.0.2')
  await checkUpdate({ ...offer, version: '1.0.2' }, 1)
  expect(shell.openPage).toHaveBeenCalledOnce()
})

it('refuses an update from another URL than the offered one', async () => {
  await checkUpdate({ ...offer, version: '1.0.2' })
  expect(offeredUpdate(JSON.stringify({ ...offer, now_url: 'https://elsewhere/app.wgt' }))).toBeUndefined()
})

import { execFileSync } from 'node:child_process'
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { edits } from '../build/phone/edits'

const copy = mkdtempSync(join(tmpdir(), 'lumenda-'))
const read = (file: string) => readFileSync(join(copy, file), 'utf8')

beforeAll(() => {
  for (const name of readdirSync('.')) {
    if (!['node_modules', 'dist', 'android', 'ios', '.git', '.cache'].includes(name)) cpSync(name, join(copy, name), { recursive: true })
  }
  symlinkSync(resolve('node_modules'), join(copy, 'node_modules'))
})
afterAll(() => rmSync(copy, { recursive: true }))

it.each([
  {
    system: 'android', app: 'android/app/src/main/assets', settings: 'android/app/src/main/AndroidManifest.xml',
    parts: ['android:scheme="qorvu"', 'screenOrientation="portrait"', 'permission.INTERNET"', 'permission.CAMERA"', 'permission.ACCESS_FINE_LOCATION"', 'permission.POST_NOTIFICATIONS"'],
  },
  {
    system: 'ios', app: 'ios/App/App', settings: 'ios/App/App/Info.plist',
    parts: ['<string>qorvu</string>', 'NSCameraUsageDescription', 'NSPhotoLibraryUsageDescription', 'NSLocationWhenInUseUsageDescription'],
  },
] as const)('packs the app for $system', ({ system, app, settings, parts }) => {
  const { VITEST: _test, NODE_ENV: _mode, ...env } = process.env
  execFileSync('npm', ['run', '-s', system], { cwd: copy, env, stdio: 'pipe' })

  for (const part of parts) expect(read(settings).split(part), part).toHaveLength(2)
  expect(read(settings)).not.toContain('Landscape')
  expect(JSON.parse(read(`${app}/capacitor.config.json`))).toMatchObject({ appId: 'com.lumenda.app', plugins: { CapacitorHttp: { enabled: true } } })
  expect(read(`${app}/public/index.html`)).toContain('/assets/index-')
  const scripts = readdirSync(join(copy, app, 'public/assets')).map((file) => read(`${app}/public/assets/${file}`))
  expect(scripts.some((text) => text.includes('demoPhone')), 'the pretend phone').toBe(false)
  for (const [file, edit] of Object.entries(edits[system])) expect(edit(read(file)), 'a second run').toBe(read(file))
})

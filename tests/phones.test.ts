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

const wechat = 'wx0123456789abcdef'
const settings = { VITE_WECHAT_APP: wechat, VITE_WECHAT_LINK: 'https://mall.example/app/', VITE_UPDATE_KEY: 'the-key' }

/** Each text under `parts` has to occur exactly once in its file. */
const projects = {
  android: {
    app: 'android/app/src/main/assets',
    edition: ['android/app/build.gradle', 'versionName "1.0.0"'],
    parts: {
      'android/app/src/main/AndroidManifest.xml': [
        'android:scheme="qorvu"', 'screenOrientation="portrait"', 'permission.INTERNET"', 'permission.CAMERA"', 'permission.ACCESS_FINE_LOCATION"',
        'permission.POST_NOTIFICATIONS"', 'permission.REQUEST_INSTALL_PACKAGES"', '".wxapi.WXEntryActivity"', '".wxapi.WXPayEntryActivity"', '<package android:name="com.tencent.mm" />',
        'android:allowBackup="false"', 'android:resource="@drawable/ic_notification"',
      ],
      'android/app/src/main/res/drawable/ic_notification.xml': ['android:strokeWidth="50"'],
      'android/app/src/main/res/mipmap-anydpi-v26/ic_launcher.xml': ['@mipmap/ic_launcher_background'],
      'android/variables.gradle': ['minSdkVersion = 26'],
      'android/app/build.gradle': ['com.tencent.mm.opensdk', 'versionCode 10000'],
      'android/app/src/main/java/com/lumenda/app/wxapi/WXEntryActivity.java': ['package com.lumenda.app.wxapi;', 'class WXEntryActivity extends WechatResponseActivity'],
      'android/app/src/main/java/com/lumenda/app/wxapi/WXPayEntryActivity.java': ['class WXPayEntryActivity extends WechatResponseActivity'],
      'android/capacitor.settings.gradle': ['capacitor-barcode-scanner', 'capgo-capacitor-wechat', 'capawesome-capacitor-live-update', 'capacitor-community-file-opener']
        .map((name) => `include ':${name}'`),
    },
  },
  ios: {
    app: 'ios/App/App',
    edition: ['ios/App/App.xcodeproj/project.pbxproj', 'MARKETING_VERSION = 1.0.0;'],
    parts: {
      'ios/App/App/Info.plist': ['<string>qorvu</string>', `<string>${wechat}</string>`, '<string>weixinULAPI</string>', 'NSCameraUsageDescription', 'NSPhotoLibraryUsageDescription', 'NSLocationWhenInUseUsageDescription'],
      'ios/App/App/App.entitlements': ['com.apple.developer.applesignin', 'applinks:mall.example'],
      'ios/App/App/AppDelegate.swift': ['isExcludedFromBackup = true', 'capacitorDidRegisterForRemoteNotifications'],
      'ios/App/App/SceneDelegate.swift': ['capacitorContinueUserActivity'],
      'ios/App/App/Assets.xcassets/Splash.imageset/Contents.json': ['Default@3x~universal~anyany.png'],
      'ios/App/App.xcodeproj/project.pbxproj': ['path = PrivacyInfo.xcprivacy'],
      'ios/App/CapApp-SPM/Package.swift': ['CapacitorBarcodeScanner', 'CapgoCapacitorWechat', 'CapawesomeCapacitorAppleSignIn', 'CapawesomeCapacitorLiveUpdate', 'CapacitorCommunityMedia']
        .map((name) => `.package(name: "${name}"`),
    },
  },
}

it.each(['android', 'ios'] as const)('packs the app for %s', (system) => {
  const { app, parts, edition: [file, edition] } = projects[system]
  const { VITEST: _test, NODE_ENV: _mode, ...env } = process.env
  const output = execFileSync('npm', ['run', '-s', system], { cwd: copy, env: { ...env, ...settings }, stdio: 'pipe' }).toString()

  expect(output).not.toContain('not compatible')
  for (const [file, texts] of Object.entries(parts)) {
    for (const text of texts) expect(read(file).split(text), `${text} in ${file}`).toHaveLength(2)
  }
  expect(read(file!)).toContain(edition)
  expect(read(Object.keys(parts)[0]!)).not.toContain('Landscape')
  expect(JSON.parse(read(`${app}/capacitor.config.json`))).toMatchObject({
    appId: 'com.lumenda.app', plugins: { CapacitorHttp: { enabled: true }, CapacitorWechat: { appId: wechat }, LiveUpdate: { publicKey: 'the-key' } },
  })
  expect(read(`${app}/public/index.html`)).toContain('/assets/index-')
  const scripts = readdirSync(join(copy, app, 'public/assets')).map((file) => read(`${app}/public/assets/${file}`))
  expect(scripts.some((text) => text.includes('demoPhone')), 'The packed app contains the simulated phone').toBe(false)
  for (const [file, edit] of Object.entries(edits[system])) expect(edit(read(file)), `A second run changes ${file}`).toBe(read(file))
})

/** Links that begin with it open the app. */
const scheme = 'qorvu'

type Edit = (text: string) => string

/** Adds a part before the last such end, unless the text has its mark already. */
const add = (text: string, mark: string, part: string, end: string) => {
  const place = text.lastIndexOf(end)
  return text.includes(mark) ? text : text.slice(0, place) + part + text.slice(place)
}

const permissions = [
  'INTERNET', 'ACCESS_NETWORK_STATE', 'VIBRATE', 'POST_NOTIFICATIONS',
  'CAMERA', 'RECORD_AUDIO', 'CALL_PHONE', 'ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION',
  'READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO', 'READ_MEDIA_VISUAL_USER_SELECTED', 'READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE',
]

const androidLinks = `
            <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="${scheme}" />
            </intent-filter>

        `

const manifest: Edit = (text) => {
  const activity = add(text, 'android:screenOrientation', 'android:screenOrientation="portrait"\n            ', 'android:name=".MainActivity"')
  return permissions.reduce(
    (all, name) => add(all, `permission.${name}"`, `    <uses-permission android:name="android.permission.${name}" />\n`, '</manifest>'),
    add(activity, `android:scheme="${scheme}"`, androidLinks, '</activity>'),
  )
}

/** With what the system shows when it asks the user. */
const properties = {
  NSCameraUsageDescription: '<string>用于拍摄会员头像、商品或业务凭证，以及扫描二维码。</string>',
  NSMicrophoneUsageDescription: '<string>用于拍摄视频和直播过程中采集声音。</string>',
  NSPhotoLibraryUsageDescription: '<string>用于选择会员头像，以及上传评价、售后、发票、聊天、入驻和内容发布图片或视频。</string>',
  NSPhotoLibraryAddUsageDescription: '<string>用于保存商品海报、聊天图片、退款凭证和推广图片或视频。</string>',
  NSLocationWhenInUseUsageDescription: '<string>用于展示附近可配送商家、确认配送范围，以及选择收货或服务地址。</string>',
  CFBundleURLTypes: `<array><dict><key>CFBundleURLSchemes</key><array><string>${scheme}</string></array></dict></array>`,
  UIRequiresFullScreen: '<true/>',
}

const infoPlist: Edit = (text) => Object.entries(properties)
  .reduce((all, [key, value]) => add(all, `<key>${key}</key>`, `    <key>${key}</key>\n    ${value}\n`, '</dict>'), text)
  .replace(/\s*<string>UIInterfaceOrientation(Landscape\w+|PortraitUpsideDown)<\/string>/g, '')
  .replace('<string>en</string>', '<string>zh_CN</string>')

const pushCalls = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

`

/** What the app needs in each project. All that stands there already is kept, however often they run. */
export const edits: Record<'android' | 'ios', Record<string, Edit>> = {
  android: { 'android/app/src/main/AndroidManifest.xml': manifest },
  ios: {
    'ios/App/App/Info.plist': infoPlist,
    'ios/App/App/AppDelegate.swift': (text) => add(text, 'didRegisterForRemoteNotifications', pushCalls, '}'),
  },
}

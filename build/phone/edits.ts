import { readFileSync } from 'node:fs'
import config from '../../capacitor.config.ts'
import { version } from '../../package.json'
import { buildNumber } from '../edition.ts'
import { sign } from './face.ts'

/** URL scheme of the links that open the app. */
const scheme = 'qorvu'
const { appId: wechatApp, universalLink } = (config.plugins!.CapacitorWechat ?? {}) as { appId?: string, universalLink?: string }

type Edit = (text: string) => string

/** Inserts `part` before the last `end`, unless the text already contains `mark`. */
const add = (text: string, mark: string, part: string, end: string) => {
  if (text.includes(mark)) return text
  const place = text.lastIndexOf(end)
  if (place < 0) throw new Error(`"${mark.trim()}" has no place: the project lacks "${end.trim()}"`)
  return text.slice(0, place) + part + text.slice(place)
}
/** Creates a file with this content, unless it exists. */
const create = (content: string): Edit => (text) => text || content

const codes = /(?<=versionCode |CURRENT_PROJECT_VERSION = )\d+/g
const names = /(?<=versionName "|MARKETING_VERSION = )[^";]+/g

/** Sets the version of the phone project to the app's version. A newer version in the project stays. */
const renewEdition: Edit = (text) =>
  Number(text.match(codes)?.[0]) < buildNumber ? text.replace(codes, String(buildNumber)).replace(names, version) : text

const permissions = [
  'INTERNET', 'ACCESS_NETWORK_STATE', 'VIBRATE', 'POST_NOTIFICATIONS', 'REQUEST_INSTALL_PACKAGES',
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

/** WeChat finds these two classes by name, in the app's own package. */
const wechatClasses = ['WXEntryActivity', 'WXPayEntryActivity'] as const

const wechatActivity = (name: string) => `
        <activity
            android:name=".wxapi.${name}"
            android:exported="true"
            android:launchMode="singleTask"
            android:taskAffinity="${config.appId}"
            android:theme="@android:style/Theme.Translucent.NoTitleBar" />
`

/** Keeps the session out of backups. `tools:replace` overrules libraries whose manifests allow backups. */
const noBackup = 'xmlns:tools="http://schemas.android.com/tools"\n        tools:replace="android:allowBackup"\n        android:allowBackup="false"'

const notificationSign = `
        <meta-data
            android:name="com.google.firebase.messaging.default_notification_icon"
            android:resource="@drawable/ic_notification" />
`

const wechatQuery = `
    <queries>
        <package android:name="com.tencent.mm" />
    </queries>
`

const manifest: Edit = (text) => {
  const activity = add(text, 'android:screenOrientation', 'android:screenOrientation="portrait"\n            ', 'android:name=".MainActivity"')
  // `add` inserts before the last `</activity>`. This must still be the one of `MainActivity`, so WeChat's activities are added later.
  const withLinks = add(activity, `android:scheme="${scheme}"`, androidLinks, '</activity>')
  const withSign = add(withLinks, 'default_notification_icon', notificationSign, '    </application>')
    .replace('android:allowBackup="true"', noBackup)
  const withWeChat = wechatClasses.reduce((all, name) => add(all, `.${name}"`, wechatActivity(name), '    </application>'), withSign)
  return permissions.reduce(
    (all, name) => add(all, `permission.${name}"`, `    <uses-permission android:name="android.permission.${name}" />\n`, '</manifest>'),
    add(withWeChat, 'com.tencent.mm', wechatQuery, '</manifest>'),
  )
}

/** When Android recreates the activity, even days later, it passes the link that once opened the app. This code removes the old link, so that the app doesn't open it again. */
const mainActivity = `package ${config.appId};

import android.content.Intent;
import android.os.Bundle;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        boolean isFromHistory = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (savedInstanceState != null || isFromHistory) setIntent(new Intent(this, MainActivity.class));
        super.onCreate(savedInstanceState);
    }
}
`

const entryActivity = `package ${config.appId}.wxapi;

import android.content.Intent;
import android.net.Uri;
import ${config.appId}.MainActivity;
import com.tencent.mm.opensdk.modelbase.BaseReq;
import com.tencent.mm.opensdk.modelmsg.ShowMessageFromWX;
import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

public class WXEntryActivity extends WechatResponseActivity {

    /** A tap on a shared page in WeChat: the app opens, with the text that the page has sent along. */
    @Override
    public void onReq(BaseReq request) {
        Intent app = new Intent(this, MainActivity.class);
        String text = request instanceof ShowMessageFromWX.Req ? ((ShowMessageFromWX.Req) request).message.messageExt : null;
        if (text != null && !text.isEmpty()) app.setAction(Intent.ACTION_VIEW).setData(Uri.parse(text));
        startActivity(app);
        super.onReq(request);
    }
}
`

const payActivity = `package ${config.appId}.wxapi;

import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

public class WXPayEntryActivity extends WechatResponseActivity {}
`

/** WeChat's library, in the version that the plug-in uses. `WXEntryActivity` and `WXPayEntryActivity` need the library, and can't access the plug-in's copy. */
const wechatLibrary = /com\.tencent[^"]+/.exec(readFileSync('node_modules/@capgo/capacitor-wechat/android/build.gradle', 'utf8'))![0]

const java = `android/app/src/main/java/${config.appId!.replaceAll('.', '/')}`

const schemeOf = (name: string) => `<dict><key>CFBundleURLSchemes</key><array><string>${name}</string></array></dict>`

/** Entries of Info.plist. The system shows the descriptions when it asks for a permission. */
const properties = {
  NSCameraUsageDescription: '<string>用于拍摄会员头像、商品或业务凭证，以及扫描二维码。</string>',
  NSMicrophoneUsageDescription: '<string>用于拍摄视频和直播过程中采集声音。</string>',
  NSPhotoLibraryUsageDescription: '<string>用于选择会员头像，以及上传评价、售后、发票、聊天、入驻和内容发布图片或视频。</string>',
  NSPhotoLibraryAddUsageDescription: '<string>用于保存商品海报、聊天图片、退款凭证和推广图片或视频。</string>',
  NSLocationWhenInUseUsageDescription: '<string>用于展示附近可配送商家、确认配送范围，以及选择收货或服务地址。</string>',
  CFBundleURLTypes: `<array>${schemeOf(scheme)}</array>`,
  LSApplicationQueriesSchemes: '<array><string>weixin</string><string>weixinULAPI</string><string>weixinURLParamsAPI</string></array>',
  UIRequiresFullScreen: '<true/>',
}

const addKeys = (text: string, keys: Record<string, string>) => Object.entries(keys)
  .reduce((all, [key, value]) => add(all, `<key>${key}</key>`, `    <key>${key}</key>\n    ${value}\n`, '</dict>\n</plist>'), text)

const infoPlist: Edit = (text) => {
  const all = addKeys(text, properties)
    .replace(/\s*<string>UIInterfaceOrientation(Landscape\w+|PortraitUpsideDown)<\/string>/g, '')
    .replace('<string>en</string>', '<string>zh_CN</string>')
  // WeChat returns to the app through a URL scheme that equals the app's WeChat id.
  return wechatApp && !all.includes(`<string>${wechatApp}</string>`) ? all.replace(schemeOf(scheme), schemeOf(scheme) + schemeOf(wechatApp)) : all
}

const plist = (content = '') => `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
${content}</dict>
</plist>
`

const entitlements: Edit = (text) => addKeys(text || plist(), {
  'com.apple.developer.applesignin': '<array><string>Default</string></array>',
  ...universalLink && { 'com.apple.developer.associated-domains': `<array><string>applinks:${new URL(universalLink).host}</string></array>` },
})

const apiUse = (category: string, reason: string) =>
  `<dict><key>NSPrivacyAccessedAPIType</key><string>NSPrivacyAccessedAPICategory${category}</string><key>NSPrivacyAccessedAPITypeReasons</key><array><string>${reason}</string></array></dict>`
/** Reasons why plug-ins read the dates of files and save settings. The app store requires them. */
const privacy = plist(`    <key>NSPrivacyAccessedAPITypes</key>
    <array>${apiUse('FileTimestamp', 'C617.1')}${apiUse('UserDefaults', 'CA92.1')}</array>
`)

const [privacyFile, privacyUse] = ['4C554D454E4441000000001', '4C554D454E4441000000002'].map((id) => `${id}0`)
const project: Edit = (text) => {
  const steps: [mark: string, part: string, end: string][] = [
    ['PrivacyInfo.xcprivacy in Resources */ = {', `\t\t${privacyUse} /* PrivacyInfo.xcprivacy in Resources */ = {isa = PBXBuildFile; fileRef = ${privacyFile} /* PrivacyInfo.xcprivacy */; };\n`, '/* End PBXBuildFile section */'],
    ['PrivacyInfo.xcprivacy */ = {isa = PBXFileReference', `\t\t${privacyFile} /* PrivacyInfo.xcprivacy */ = {isa = PBXFileReference; lastKnownFileType = text.xml; path = PrivacyInfo.xcprivacy; sourceTree = "<group>"; };\n`, '/* End PBXFileReference section */'],
    ['PrivacyInfo.xcprivacy */,', `${privacyFile} /* PrivacyInfo.xcprivacy */,\n\t\t\t\t`, '504EC3131FED79650016851F /* Info.plist */,'],
    ['PrivacyInfo.xcprivacy in Resources */,', `${privacyUse} /* PrivacyInfo.xcprivacy in Resources */,\n\t\t\t\t`, '50B271D11FEDC1A000F3C39B /* public in Resources */,'],
  ]
  const all = steps.reduce((before, [mark, part, end]) => add(before, mark, part, end), text)
  return all.includes('CODE_SIGN_ENTITLEMENTS') ? all : all.replaceAll('INFOPLIST_FILE =', 'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\tINFOPLIST_FILE =')
}

const pushCalls = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

`

/** Excludes the web view's data from backups, the session included. */
const noCloud = `        if var data = FileManager.default.urls(for: .libraryDirectory, in: .userDomainMask).first?.appendingPathComponent("WebKit", isDirectory: true) {
            try? FileManager.default.createDirectory(at: data, withIntermediateDirectories: true)
            var values = URLResourceValues()
            values.isExcludedFromBackup = true
            try? data.setResourceValues(values)
        }
`

/** WeChat's plug-in receives WeChat's responses through a notification of this name. Only this code posts it. */
const wechatAnswer = 'NotificationCenter.default.post(name: Notification.Name("capacitorContinueUserActivity"), object: ["userActivity": userActivity])\n        '

/** The app's changes to the files of each phone project. They can run repeatedly and keep what is already there. */
export const edits: Record<'android' | 'ios', Record<string, Edit>> = {
  android: {
    'android/app/src/main/AndroidManifest.xml': manifest,
    'android/app/build.gradle': (text) => add(renewEdition(text), wechatLibrary.split(':')[1]!, `    implementation "${wechatLibrary}"\n`, '    testImplementation'),
    // The scanner runs on Android 8 and newer.
    'android/variables.gradle': (text) => text.replace(/minSdkVersion = 2[0-5]\b/, 'minSdkVersion = 26'),
    'android/app/src/main/res/drawable/ic_notification.xml': create(sign),
    [`${java}/MainActivity.java`]: (text) => text.includes('BridgeActivity {}') ? mainActivity : text,
    [`${java}/wxapi/WXEntryActivity.java`]: create(entryActivity),
    [`${java}/wxapi/WXPayEntryActivity.java`]: create(payActivity),
  },
  ios: {
    'ios/App/App/Info.plist': infoPlist,
    'ios/App/App/App.entitlements': entitlements,
    'ios/App/App/PrivacyInfo.xcprivacy': create(privacy),
    'ios/App/App.xcodeproj/project.pbxproj': (text) => renewEdition(project(text)),
    'ios/App/App/AppDelegate.swift': (text) => add(add(text, 'didRegisterForRemoteNotifications', pushCalls, '}'), 'isExcludedFromBackup', noCloud, '        return true\n'),
    'ios/App/App/SceneDelegate.swift': (text) => add(text, 'capacitorContinueUserActivity', wechatAnswer, 'SceneDelegateProxy.shared.scene(scene, continue: userActivity)'),
  },
}

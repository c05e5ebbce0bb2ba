import type { CapacitorConfig } from '@capacitor/cli'
import { loadEnv } from 'vite'

const { VITE_WECHAT_APP: appId, VITE_WECHAT_LINK: universalLink, VITE_UPDATE_KEY: publicKey } = loadEnv('production', process.cwd())

const config: CapacitorConfig = {
  appId: 'com.lumenda.app',
  appName: 'Lumenda',
  webDir: '.cache/phone',
  plugins: {
    // Native code sends the requests, so that the server needn't allow other origins (CORS).
    CapacitorHttp: { enabled: true },
    // The app hides the splash screen itself.
    SplashScreen: { launchAutoHide: false },
    // Dark text in the status bar, because the app has no dark mode. iOS restores this setting after each system dialog.
    StatusBar: { style: 'LIGHT' },
    LocalNotifications: { smallIcon: 'ic_notification' },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
    ...appId && { CapacitorWechat: { appId, universalLink } },
    // An update that hasn't started within this time (in ms) is rolled back. Slow phones need that long.
    ...publicKey && { LiveUpdate: { publicKey, readyTimeout: 20_000, autoDeleteBundles: true } },
  },
}

export default config

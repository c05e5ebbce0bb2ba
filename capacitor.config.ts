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
    // The pages are light in dark mode, too. iOS returns to this style after each of its own dialogs.
    StatusBar: { style: 'LIGHT' },
    LocalNotifications: { smallIcon: 'ic_notification' },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
    ...appId && { CapacitorWechat: { appId, universalLink } },
    // Slow phones need time to start an update. One that isn't ready by then is rolled back.
    ...publicKey && { LiveUpdate: { publicKey, readyTimeout: 20_000, autoDeleteBundles: true } },
  },
}

export default config

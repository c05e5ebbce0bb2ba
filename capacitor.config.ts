import type { CapacitorConfig } from '@capacitor/cli'
import { loadEnv } from 'vite'

const { VITE_WECHAT_APP: appId, VITE_WECHAT_LINK: universalLink, VITE_UPDATE_KEY: publicKey } = loadEnv('production', process.cwd())

const config: CapacitorConfig = {
  appId: 'com.lumenda.app',
  appName: 'Lumenda',
  webDir: '.cache/phone',
  plugins: {
    // Calls go out from the phone itself, so that the mall's host needs to allow no foreign pages.
    CapacitorHttp: { enabled: true },
    // The app closes it.
    SplashScreen: { launchAutoHide: false },
    // The pages are light by night, too: iOS comes back to this after each window of its own.
    StatusBar: { style: 'LIGHT' },
    LocalNotifications: { smallIcon: 'ic_notification' },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
    ...appId && { CapacitorWechat: { appId, universalLink } },
    // A cheap phone may take its time to start an update; one that never does is taken back.
    ...publicKey && { LiveUpdate: { publicKey, readyTimeout: 20_000, autoDeleteBundles: true } },
  },
}

export default config

import type { CapacitorConfig } from '@capacitor/cli'

const config: CapacitorConfig = {
  appId: 'com.lumenda.app',
  appName: 'Lumenda',
  webDir: '.cache/phone',
  plugins: {
    // Calls go out from the phone itself, so that the mall's host needs to allow no foreign pages.
    CapacitorHttp: { enabled: true },
    // The app closes it.
    SplashScreen: { launchAutoHide: false },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
  },
}

export default config

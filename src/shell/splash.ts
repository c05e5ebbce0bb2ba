import { isNative } from './phone'

let uncover = () => {}
/** Resolves once the splash screen is gone and the app is visible. */
export const isUncovered = new Promise<void>((resolve) => isNative ? void (uncover = resolve) : resolve())

export const closeSplash = async () => {
  if (!isNative) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide().finally(uncover)
}

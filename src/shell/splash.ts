import { isNative } from './phone'

let uncover = () => {}
/** The phone's start picture is gone, and the app can be seen. */
export const isUncovered = new Promise<void>((resolve) => isNative ? void (uncover = resolve) : resolve())

export const closeSplash = async () => {
  if (!isNative) return
  const { SplashScreen } = await import('@capacitor/splash-screen')
  await SplashScreen.hide().finally(uncover)
}

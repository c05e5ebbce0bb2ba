import { Capacitor } from '@capacitor/core'

/**
 * What only a phone has. Each part is registered at start by whoever provides it: a native
 * plug-in on the phone, a pretend one in the demo. A part that is missing is simply not offered.
 */
export interface Phone {
  payment?: Payment
  wechat?: WeChat
  apple?: AppleSignIn
  push?: Push
  installer?: Installer
  scanner?: Scanner
  maps?: Maps
  permissions?: Permissions
  /** Where the phone is; the system's own locating when left out. */
  position?: () => Promise<Coordinates>
}

export interface PhoneError { code?: number | string, errCode?: number | string, message?: string, errMsg?: string }

export type PaymentProvider = 'wxpay' | 'alipay' | 'paypal'
export interface Payment {
  providers: () => Promise<PaymentProvider[]>
  /** Rejects with a `PhoneError` when the payment failed or was cancelled. */
  pay: (provider: PaymentProvider, orderInfo: unknown) => Promise<void>
}

export interface WeChatShare {
  type: 0 | 2 | 5
  scene: 'WXSceneSession' | 'WXSceneTimeline'
  title?: string
  summary?: string
  href?: string
  imageUrl?: string
  miniProgram?: { id: string, path: string, type: number, webUrl: string }
}
/** A text with which WeChat opens the app goes to `openWith`. */
export interface WeChat {
  isInstalled: () => Promise<boolean>
  /** A one-time code, perhaps empty. */
  login: () => Promise<{ code: string }>
  share: (share: WeChatShare) => Promise<void>
  /** Asks whether these kinds of messages may come; answers "accept", "reject" or "ban" for each. */
  subscribe?: (templateIds: string[]) => Promise<Record<string, string>>
}

export interface AppleSignIn {
  signOut: () => Promise<void>
  signIn: (scope: 'email') => Promise<{ identityToken: string, authorizationCode: string, email?: string, fullName?: unknown, nonce?: string }>
}

/** `type` is "receive" for one that arrives while the app runs. */
export interface PushMessage { payload?: unknown, type?: string, aps?: { category?: unknown } }
export interface Push {
  /** Names this installation to the push service; empty until the service knows it. */
  clientId: () => Promise<string>
  onClick: (listener: (message: PushMessage) => void) => void
  onReceive: (listener: (message: PushMessage) => void) => void
  notify: (notice: { title: string, content: string, payload: unknown }) => void
  /** Takes the number off the app's icon. */
  clearBadge: () => void
}

/** Hears how much of a file has come; `total` is 0 while its size is unknown. */
type OnProgress = (received: number, total: number) => void
/** Both ways fetch the file themselves, and reject with a `TransportError` when it doesn't arrive. */
export interface Installer {
  /** Hands a new app to the system, which checks who signed it and asks the user. */
  openPackage?: (url: string, onProgress: OnProgress) => Promise<void>
  /** Installs new pages and scripts, older ones too, once it is sure who signed them. They run after `restart`. */
  installPages?: (url: string, onProgress: OnProgress) => Promise<void>
  restart?: () => void
}

export interface Scanner {
  /** Reads one code with the camera; rejects when the user cancels. */
  scan: (kinds: ('qrCode' | 'barCode')[]) => Promise<string>
}

export interface Coordinates { latitude: number, longitude: number }
export interface Place extends Coordinates { name: string, address: string }
export interface Maps {
  /** By itself near the user, where the phone may tell that. */
  choosePlace: (near?: Coordinates, mayLocate?: boolean) => Promise<Place>
  openPlace: (place: Place & { scale?: number }) => Promise<void>
}

export interface PermissionAnswer { granted: string[], deniedPresent: string[], deniedAlways: string[] }

/** Android's, named without "android.permission."; use `askPermissions`. */
export interface Permissions {
  /** Those of the names that the user has still to grant. */
  missing: (names: string[]) => Promise<string[]>
  request: (names: string[]) => Promise<PermissionAnswer>
  openSettings: () => void
}

export const phone: Phone = {}
export const registerPhone = (parts: Phone) => Object.assign(phone, parts)

export const phoneCall = (number: string) => {
  if (number) location.href = `tel:${number}`
}

/** Rejects when the phone refuses; shows nothing itself. */
export const copyText = async (text: string) => {
  const { Clipboard } = await import('@capacitor/clipboard')
  await Clipboard.write({ string: text })
}

/** Opens an address outside the app; rejects when nothing can open it. */
export const openOutside = async (url: string) => {
  if (!Capacitor.isNativePlatform()) {
    if (!open(url, '_blank', 'noopener') && !/^https?:/.test(url)) throw new Error('openURL:fail')
    return
  }
  const { AppLauncher } = await import('@capacitor/app-launcher')
  const { completed } = await AppLauncher.openUrl({ url })
  if (!completed) throw new Error('openURL:fail')
}

export const isNative = Capacitor.isNativePlatform()

/** Shows a web page in a window of the app's own; ends when the user closes it. */
export const openInside = async (url: string) => {
  const { Browser } = await import('@capacitor/browser')
  const closed = new Promise<void>((resolve) => void Browser.addListener('browserFinished', resolve))
  await Browser.open({ url })
  await closed
  await Browser.removeAllListeners()
}

export const vibrate = async () => {
  const { Haptics } = await import('@capacitor/haptics')
  await Haptics.vibrate()
}

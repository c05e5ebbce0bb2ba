import { Capacitor } from '@capacitor/core'

/**
 * Features that only phones have. Each is registered at the start: on a phone by its native plug-in,
 * in the demo by a simulated one. The app doesn't offer features that are missing.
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
  /** Reads the phone's position. By default, the system's location service is used. */
  position?: () => Promise<Coordinates>
}

export interface PhoneError { code?: number | string, errCode?: number | string, message?: string, errMsg?: string }

export type PaymentProvider = 'wxpay' | 'alipay' | 'paypal'
export interface Payment {
  providers: () => Promise<PaymentProvider[]>
  /** Rejects with a `PhoneError` when the payment failed or was cancelled. */
  pay: (provider: PaymentProvider, orderInfo: unknown) => Promise<void>
}

export const ShareType = { Link: 0, Picture: 2, MiniProgram: 5 } as const
export type ShareType = typeof ShareType[keyof typeof ShareType]

export interface WeChatShare {
  type: ShareType
  scene: 'WXSceneSession' | 'WXSceneTimeline'
  title?: string
  summary?: string
  href?: string
  imageUrl?: string
  miniProgram?: { id: string, path: string, type: number, webUrl: string }
}
/** WeChat can open the app with a text: the plug-in has to pass that text to `openWith`. */
export interface WeChat {
  isInstalled: () => Promise<boolean>
  /** Asks WeChat for a one-time login code, which may be empty. */
  login: () => Promise<{ code: string }>
  share: (share: WeChatShare) => Promise<void>
  /** Asks whether the user accepts these kinds of messages. Resolves to "accept", "reject" or "ban" for each. */
  subscribe?: (templateIds: string[]) => Promise<Record<string, string>>
}

export interface AppleSignIn {
  signOut: () => Promise<void>
  signIn: (scope: 'email') => Promise<{ identityToken: string, authorizationCode: string, email?: string, fullName?: unknown, nonce?: string }>
}

/** `type` is "receive" for a message that arrives while the app runs. */
export interface PushMessage { payload?: unknown, type?: string, aps?: { category?: unknown } }
export interface Push {
  /** This installation's id with the push service; empty until the service has assigned it. */
  clientId: () => Promise<string>
  onClick: (listener: (message: PushMessage) => void) => void
  onReceive: (listener: (message: PushMessage) => void) => void
  notify: (notice: { title: string, content: string, payload: unknown }) => void
  /** Removes the number from the app's icon. */
  clearBadge: () => void
}

/** Reports a download's progress in bytes; `total` is 0 while the size is unknown. */
type OnProgress = (received: number, total: number) => void
/** Installs updates of the app. `openPackage` and `installPages` download the file themselves, and reject with a `TransportError` if the download fails. */
export interface Installer {
  /** Passes an app package to the system, which checks its signature and asks the user. */
  openPackage?: (url: string, onProgress: OnProgress) => Promise<void>
  /** Installs new web pages and scripts after checking their signature. An older version is accepted, too. The new pages run after `restart`. */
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
  /** Shows a map on which the user chooses a place. Without `near`, the map moves to the user's position, if `mayLocate` allows this. */
  choosePlace: (near?: Coordinates, mayLocate?: boolean) => Promise<Place>
  openPlace: (place: Place & { scale?: number }) => Promise<void>
}

export interface PermissionAnswer { granted: string[], deniedPresent: string[], deniedAlways: string[] }

/** Android's permissions, named without "android.permission.". Call `askPermissions` instead of these. */
export interface Permissions {
  /** Returns the permissions that aren't granted yet. */
  missing: (names: string[]) => Promise<string[]>
  request: (names: string[]) => Promise<PermissionAnswer>
  openSettings: () => void
}

export const phone: Phone = {}
export const registerPhone = (parts: Phone) => Object.assign(phone, parts)

export const phoneCall = (number: string) => {
  if (number) location.href = `tel:${number}`
}

/** Copies a text to the clipboard. Rejects if the phone doesn't allow this; the caller shows the error. */
export const copyText = async (text: string) => {
  const { Clipboard } = await import('@capacitor/clipboard')
  await Clipboard.write({ string: text })
}

/** Opens a URL outside the app; rejects when nothing can open it. */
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

/** Shows a web page in a window within the app; resolves when the user closes it. */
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

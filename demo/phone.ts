import {
  actionSheet, downloadFile, openWith, registerPhone,
  type Coordinates, type PaymentProvider, type Phone, type PhoneError, type PushMessage, type WeChatShare,
} from '@/shell'

/**
 * The demo's simulated phone. It replaces the plug-ins that only exist on a real phone.
 * For each action, it asks the tester for the result, or uses what a test has set through `window.demoPhone`.
 */
/** "silent": the payment succeeds, but the provider's app doesn't return a result. */
export type PayResult = 'pay' | 'silent' | 'cancel' | 'fail'
type Permission = 'granted' | 'deniedPresent' | 'deniedAlways'

const clickListeners: ((message: PushMessage) => void)[] = []
const receiveListeners: ((message: PushMessage) => void)[] = []

export const demoPhone = {
  /** Result of every payment. If undefined, the tester is asked. */
  payResult: undefined as PayResult | undefined,
  /** Successful payments, with the order data that the app passed to the provider. */
  payments: [] as { provider: PaymentProvider, orderInfo: unknown }[],
  hasWeChat: true,
  /** One-time login code. Empty if the user refused. */
  weChatCode: 'demo-wechat',
  shares: [] as WeChatShare[],
  /** Text of the next scanned code. If empty, the tester is asked. */
  nextScan: '',
  /** The user's answer to Android's permission dialogs. */
  permission: 'granted' as Permission,
  /** Centre of the demo city. */
  position: { latitude: 30.274, longitude: 120.155 } as Coordinates,
  notices: [] as { title: string, content: string, payload: unknown }[],

  /** Simulates a tap on a notification. */
  push: (message: PushMessage) => clickListeners.forEach((listener) => listener({ type: 'click', ...message })),
  /** Simulates a notification that arrives while the app is open. */
  receive: (message: PushMessage) => receiveListeners.forEach((listener) => listener({ type: 'receive', ...message })),
  /** Opens the app through a link or a shared page. */
  launch: openWith,
}

/** Errors as worded by the payment providers. */
const failures: Record<PaymentProvider, Record<'cancel' | 'fail', PhoneError>> = {
  wxpay: {
    cancel: { code: -100, message: '[payment微信:-2]用户取消' },
    fail: { code: -100, message: '[payment微信:-1]未知错误' },
  },
  alipay: {
    cancel: { code: -100, message: '[payment支付宝:6001]用户中途取消' },
    fail: { code: -100, message: '[payment支付宝:4000]订单支付失败' },
  },
  paypal: {
    cancel: { code: -100, message: '[payment Paypal:-2]User cancelled' },
    fail: { code: -100, message: '[payment Paypal:-1]Payment failed' },
  },
}

const names: Record<PaymentProvider, string> = { wxpay: '微信支付', alipay: '支付宝', paypal: 'PayPal' }
const results: PayResult[] = ['pay', 'cancel', 'fail']
const askTester = async (provider: PaymentProvider) =>
  results[await actionSheet([`${names[provider]}：付款成功`, '中途取消', '付款失败']) ?? 1]!

/** Reads the pay number, which the demo server sends in place of the provider's order number. */
const payNumberOf = (orderInfo: unknown) => {
  const { prepayid, orderId } = orderInfo as { prepayid?: string, orderId?: string }
  return String(prepayid ?? orderId ?? orderInfo)
}

const parts: Phone = {
  payment: {
    providers: async () => ['wxpay', 'alipay', 'paypal'],
    async pay(provider, orderInfo) {
      const result = demoPhone.payResult ?? await askTester(provider)
      if (result === 'cancel' || result === 'fail') throw failures[provider][result]
      demoPhone.payments.push({ provider, orderInfo })
      // Reports the payment to the server, as a real payment provider does.
      const report = fetch('/demo/paid', { method: 'POST', body: new URLSearchParams({ paySn: payNumberOf(orderInfo) }) })
      // Ignore an aborted request: reloading the app aborts it, which isn't a failed payment.
      if (result === 'silent') await report.catch(() => {}).then(() => new Promise(() => {}))
      await report
    },
  },

  wechat: {
    isInstalled: async () => demoPhone.hasWeChat,
    login: async () => ({ code: demoPhone.weChatCode }),
    async share(share) {
      demoPhone.shares.push(share)
      // The tester can copy the link and open it as the friend who receives it.
      prompt(`已发送到微信：${share.title ?? '图片'}`, share.href ?? share.miniProgram?.webUrl)
    },
    subscribe: async (ids) => Object.fromEntries(ids.map((id) => [id, 'accept'])),
  },

  apple: {
    signOut: async () => {},
    signIn: async () => ({ identityToken: 'demo-apple', authorizationCode: 'demo-code', email: 'demo@lumenda.example' }),
  },

  push: {
    clientId: async () => 'demo-client',
    onClick: (listener) => void clickListeners.push(listener),
    onReceive: (listener) => void receiveListeners.push(listener),
    notify: (notice) => void demoPhone.notices.push(notice),
    clearBadge: () => {},
  },

  installer: {
    installPages: async (url, onProgress) => void await downloadFile({ url, onProgress, timeout: 0 }),
    restart: () => location.assign('/'),
  },

  scanner: {
    async scan() {
      const seen = demoPhone.nextScan || prompt('相机看到的条码或二维码：')
      if (!seen) throw { code: 8, message: 'scan:fail cancel' } satisfies PhoneError
      return seen
    },
  },

  permissions: {
    missing: async (wanted) => demoPhone.permission === 'granted' ? [] : wanted,
    request: async (wanted) => ({ granted: [], deniedPresent: [], deniedAlways: [], [demoPhone.permission]: wanted }),
    openSettings: () => void (demoPhone.permission = 'granted'),
  },

  position: async () => demoPhone.position,
}

registerPhone(parts)
Object.assign(globalThis, { demoPhone })

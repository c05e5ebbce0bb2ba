import { actionSheet, registerPhone, type PaymentProvider, type PhoneError, type PushMessage, type WeChatShare } from '@/shell'

/**
 * The pretend phone of the demo: it stands in for the plug-ins that only a phone has.
 * A tester answers its questions; a test steers it through `window.demoPhone`.
 */
type PayResult = 'pay' | 'cancel' | 'fail'

const failures: Record<PaymentProvider, Record<Exclude<PayResult, 'pay'>, PhoneError>> = {
  wxpay: {
    cancel: { code: -2, errMsg: 'requestPayment:fail cancel' },
    fail: { code: -1, errMsg: 'requestPayment:fail errcode:-1' },
  },
  alipay: {
    cancel: { code: 6001, errMsg: 'requestPayment:fail cancel' },
    fail: { code: 4000, errMsg: 'requestPayment:fail errcode:4000' },
  },
  paypal: {
    cancel: { code: -2, errMsg: 'requestPayment:fail cancel' },
    fail: { code: -1, errMsg: 'requestPayment:fail' },
  },
}

const clickListeners: ((message: PushMessage) => void)[] = []
const receiveListeners: ((message: PushMessage) => void)[] = []

export const demoPhone = {
  /** What the next payments do; without it the tester is asked. */
  payResult: undefined as PayResult | undefined,
  hasWeChat: true,
  shares: [] as WeChatShare[],
  nextScan: '',
  badge: 0,

  /** The user taps a notification. */
  push: (message: PushMessage) => clickListeners.forEach((listener) => listener(message)),
  /** A message arrives while the app runs. */
  receive: (message: PushMessage) => receiveListeners.forEach((listener) => listener(message)),
}

const askTester = async (provider: PaymentProvider): Promise<PayResult> =>
  (['pay', 'cancel', 'fail'] as const)[await actionSheet([`${provider} 支付成功`, '取消支付', '支付失败']) ?? 1]!

registerPhone({
  payment: {
    providers: async () => ['wxpay', 'alipay', 'paypal'],
    async pay(provider) {
      const result = demoPhone.payResult ?? await askTester(provider)
      if (result !== 'pay') throw failures[provider][result]
    },
  },
  wechat: {
    isInstalled: async () => demoPhone.hasWeChat,
    login: async () => ({ code: `demo-${Date.now()}` }),
    async share(share) { demoPhone.shares.push(share) },
  },
  apple: {
    signOut: async () => {},
    signIn: async () => ({ identityToken: 'demo-identity', authorizationCode: 'demo-code', email: 'demo@lumenda.example' }),
  },
  push: {
    clientId: async () => 'demo-client',
    onClick: (listener) => void clickListeners.push(listener),
    onReceive: (listener) => void receiveListeners.push(listener),
    notify: () => {},
    clearBadge: () => void (demoPhone.badge = 0),
  },
  installer: { install: async () => ({}), restart: () => location.reload() },
  scanner: {
    async scan() {
      if (!demoPhone.nextScan) throw { code: 8, errMsg: 'scanCode:fail cancel' }
      return demoPhone.nextScan
    },
  },
})

Object.assign(globalThis, { demoPhone })

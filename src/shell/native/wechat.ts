import { ShareType, type Payment, type PhoneError, type WeChat, type WeChatShare } from '../phone'
import { asDataUrl, compressImage, imageInfo } from '../pictures'
import { platform } from '../system'

const sdk = () => import('@capgo/capacitor-wechat')

/** Adds WeChat's code for a cancellation, -2: on iOS only the error's message tells that the user has cancelled. */
const withCode = (error: PhoneError): PhoneError => ({ code: /cancel/i.test(error.message ?? '') ? -2 : error.code, message: error.message })
const refuse = (error: PhoneError) => Promise.reject(withCode(error))

/**
 * Runs calls of one kind. If the user stays in WeChat, no response comes, and the plug-in rejects the call when the next one begins.
 * The result of the first call is unknown then, so its promise never settles.
 */
const newestOnly = () => {
  let newest = 0
  return async <T>(call: () => Promise<T>): Promise<T> => {
    const number = ++newest
    try {
      return await call()
    } catch (error) {
      if (number !== newest) await new Promise(() => {})
      throw withCode(error as PhoneError)
    }
  }
}
const [runShare, runPayment] = [newestOnly(), newestOnly()]

/** Time in ms for WeChat's response after the user has returned to the app. */
const responseTime = 3000

/** Rejects as cancelled if the user returns to the app without a response, for example through the task switcher. */
const unlessAbandoned = <T>(call: Promise<T>): Promise<T> => {
  const end = new AbortController()
  const abandoned = new Promise<never>((_, reject) => {
    let timer: ReturnType<typeof setTimeout>
    document.addEventListener('visibilitychange', () => {
      clearTimeout(timer)
      if (!document.hidden) timer = setTimeout(() => reject({ message: 'cancelled' } satisfies PhoneError), responseTime)
    }, { signal: end.signal })
  })
  return Promise.race([call, abandoned]).catch(refuse).finally(() => end.abort())
}

/** A picture as a data URL, at most `longest` pixels wide and high: the plug-in can't read the web view's files. */
const picture = async (source: string, longest: number) => {
  const { path, width, height } = await imageInfo(source)
  const scale = Math.min(1, longest / Math.max(width, height))
  const { target, size } = await compressImage(path, { width: Math.round(width * scale), height: Math.round(height * scale), quality: 90 })
  return { size, url: await asDataUrl(target) }
}

/** Prepares a picture for sharing. On Android the picture must be small, because the plug-in also sends it as preview, and WeChat limits previews to 64 KB. */
const wholePicture = async (source: string) => {
  const most = platform === 'android' ? 56_000 : Infinity
  let longest = 1600
  let result = await picture(source, longest)
  while (result.size > most && longest > 400) result = await picture(source, longest *= 0.85)
  return result.url
}

/** Preview picture of a link. Undefined if the picture can't be loaded: the link is then shared without a preview. */
const thumb = async (source?: string) => source && (await picture(source, 240).catch(() => undefined))?.url

const scenes = { WXSceneSession: 0, WXSceneTimeline: 1 }

const messageOf = async ({ type, title, summary, href, imageUrl = '', miniProgram }: WeChatShare) => {
  if (type === ShareType.Link) return { type: 'link' as const, title, description: summary, link: href, thumbUrl: await thumb(imageUrl) }
  if (type === ShareType.Picture) return { type: 'image' as const, imageUrl: await wholePicture(imageUrl) }
  const { id, path, type: edition, webUrl } = miniProgram!
  return {
    type: 'miniprogram' as const, title, imageUrl: (await picture(imageUrl, 480)).url,
    miniProgramUsername: id, miniProgramPath: path, miniProgramType: edition, miniProgramWebPageUrl: webUrl,
  }
}

const isInstalled = async () => (await (await sdk()).CapacitorWechat.isInstalled()).installed

export const wechat: WeChat = {
  isInstalled,

  async login() {
    const { CapacitorWechat } = await sdk()
    return unlessAbandoned(CapacitorWechat.auth({ scope: 'snsapi_userinfo' }))
  },

  async share(share) {
    const { CapacitorWechat } = await sdk()
    const message = await messageOf(share)
    await runShare(() => CapacitorWechat.share({ scene: scenes[share.scene], ...message }))
  },
}

interface WeChatOrder { partnerid: string, prepayid: string, noncestr: string, timestamp: string | number, package: string, sign: string }

export const payment: Payment = {
  providers: async () => await isInstalled() ? ['wxpay'] : [],

  async pay(_provider, orderInfo) {
    const { partnerid, prepayid, noncestr, timestamp, package: packageValue, sign } = orderInfo as WeChatOrder
    const { CapacitorWechat } = await sdk()
    await runPayment(() => CapacitorWechat.sendPaymentRequest({
      partnerId: partnerid, prepayId: prepayid, nonceStr: noncestr, timeStamp: String(timestamp), package: packageValue, sign,
    }))
  },
}

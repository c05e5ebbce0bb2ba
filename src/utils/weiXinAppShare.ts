import config from '@/config'
import { hideLoading, modal, phone, platform, showLoading, type PhoneError, type WeChatShare, ShareType } from '@/shell'
import { globalData } from '@/store/globalData'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { imageUrl as fullAddress } from '@/utils/imageUrl'
import { weixinShareMiniProgram } from '@/utils/shareConfig'
import { prepareWeixinShareImage } from '@/utils/weixinShareImage'

export interface ShareData extends Pick<WeChatShare, 'href' | 'title' | 'summary' | 'imageUrl'> {
  /** The mini-program's page with its query. */
  miniProgramPath?: string
}
export type ShareScene = 'WXSceneSession' | 'WXSceneTimeline' | 'WXSenceTimeline'

/** URL of a web page that offers to open the shared page in the app. */
const launchLink = (href: string) => {
  const page = href.startsWith(config.apiUrl) ? href.slice(config.apiUrl.length) : undefined
  return page === undefined || page.startsWith('share/') ? href : `${config.apiUrl}share/app_launch.html?url=${encodeURIComponent(page)}`
}

/** The full URL of a picture. The server gives many pictures as paths, while a poster has a URL on the phone. */
const pictureOf = (picture?: string) => picture && !/^\w+:/.test(picture) ? fullAddress(picture) : picture

type Stage = 'sdk-callback' | 'prepare-image' | 'invoke'

const reportFailure = (stage: Stage, error: PhoneError) => {
  const code = error.errCode ?? error.code
  const message = error.errMsg ?? error.message ?? (typeof error === 'string' ? error : '')
  console.error('[weixin mini-program share failed]', { stage, platform, code, message })
  const text = message || L('未返回错误详情，请查看运行日志')
  void modal({ title: L('微信分享失败'), content: code === undefined ? text : `${L('错误码：')}${code}\n${text}`, showCancel: false })
}

/** The cover of a mini-program card. On Android it is made smaller, because WeChat accepts no larger one. */
const coverOf = async (imageUrl: string) => {
  if (platform !== 'android') return imageUrl
  showLoading(L('加载中...'), true)
  try {
    return (await prepareWeixinShareImage(imageUrl)).target
  } finally {
    hideLoading()
  }
}

const shareCard = (scene: WeChatShare['scene'], { miniProgramPath, imageUrl: picture, href, title }: ShareData): boolean => {
  const imageUrl = pictureOf(picture)
  if (scene !== 'WXSceneSession' || !miniProgramPath || !imageUrl || !href) {
    msg(L('分享信息不完整，请稍后重试'))
    return false
  }
  const wechat = phone.wechat
  if (!wechat) {
    reportFailure('invoke', { message: L('请先安装微信客户端') })
    return false
  }
  const miniProgram = { ...weixinShareMiniProgram, path: miniProgramPath.replace(/^\//, ''), webUrl: href }
  void coverOf(imageUrl).then(
    (cover) => wechat.share({ type: ShareType.MiniProgram, scene, title, imageUrl: cover, miniProgram }).catch((error: PhoneError) => reportFailure('sdk-callback', error)),
    (error: PhoneError) => reportFailure('prepare-image', error),
  )
  return true
}

/**
 * Shares something through WeChat. Returns false if a mini-program card can't be shared; all other errors are ignored, as the user may have cancelled.
 */
export const weiXinAppShare = (type: ShareType, scene: ShareScene, data: ShareData): boolean | void => {
  const place = scene === 'WXSceneSession' ? scene : 'WXSceneTimeline'
  if (type === ShareType.MiniProgram) return shareCard(place, data)
  const href = data.href && Number(globalData.isH5) !== 1 ? launchLink(data.href) : data.href
  const { title, summary } = data
  const imageUrl = pictureOf(data.imageUrl)
  const share: WeChatShare = type === ShareType.Link ? { type, scene: place, href, title, summary, imageUrl } : { type, scene: place, imageUrl }
  void phone.wechat?.share(share).catch(() => {})
}

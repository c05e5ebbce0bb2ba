import { settings } from './settings.js'

const button = document.getElementById('launch-btn')

/** Configures WeChat's SDK for this URL, which `wx-open-launch-app` needs. Does nothing outside WeChat. */
const weiXinInit = async () => {
  if (!/MicroMessenger/i.test(navigator.userAgent)) return
  await new Promise((resolve, reject) => {
    const script = document.createElement('script')
    Object.assign(script, { src: 'https://res.wx.qq.com/open/js/jweixin-1.6.0.js', onload: resolve, onerror: reject })
    document.head.append(script)
  })
  const query = new URLSearchParams({ source: '1', url: encodeURIComponent(location.href) })
  const answer = await fetch(`${location.origin}/v3/member/front/login/wxjsConf?${query}`)
  const { appId, timestamp, nonceStr, signature } = (await answer.json()).data
  const { wx } = window
  wx.config({
    debug: false,
    appId,
    timestamp,
    nonceStr,
    signature,
    jsApiList: ['updateAppMessageShareData', 'updateTimelineShareData'],
    openTagList: ['wx-open-launch-app'],
  })
  wx.ready(() => wx.updateAppMessageShareData({
    title: '打开app',
    desc: '',
    link: location.href,
    imgUrl: '123.png',
    type: 'link',
    dataUrl: '',
  }))
  wx.error((error) => console.warn('The SDK could not be configured', error))
}

/** Passes the shared page's URL to the app. It was URL-encoded twice: by the sharing app, and as part of the query. */
const handleHrefSearch = () => {
  button.setAttribute('appid', settings.weChatAppId)
  const url = new URLSearchParams(location.search).get('url')
  if (url) button.setAttribute('extinfo', JSON.stringify({ type: 'share', data: decodeURIComponent(url) }))
}

button.addEventListener('launch', () => console.info('The app is open'))
button.addEventListener('error', () => location.assign('./app_download.html'))

weiXinInit().catch((error) => console.warn('WeChat is not ready', error))
try {
  handleHrefSearch()
} catch (error) {
  console.warn('The shared address is broken', error)
}

import { settings } from './settings.js'

const hint = document.getElementById('hint')
const agent = navigator.userAgent
const isWeiXinBrowser = /MicroMessenger/i.test(agent)
const isAndroid = /Android|Linux/.test(agent)
const isIos = /\(i[^;]+;( U;)? CPU.+Mac OS X/.test(agent)

let androidLink = ''
let iosLink = ''

const initArea = async () => {
  const names = 'app_android_package_link,app_ios_package_link'
  const answer = await fetch(`${settings.apiOrigin}/v3/system/front/setting/getSettings?names=${names}`)
  const { data } = await answer.json()
  if (data?.length) [androidLink, iosLink] = data
}
initArea().catch((error) => console.warn('The links could not be read', error))

const showHint = (isShown) => { hint.hidden = !isShown }
showHint(isWeiXinBrowser)

const goTo = (link) => {
  if (link) location.assign(link)
  else alert('服务器更新中，请稍后重试')
}

const tap = () => {
  if (isAndroid && isWeiXinBrowser) showHint(true)
  else if (isAndroid) goTo(androidLink)
  else if (isIos) goTo(iosLink)
}

/** Time of the last touch. The click that the browser sends after a touch is ignored. */
let touched = -Infinity
document.addEventListener('touchstart', () => {
  touched = Date.now()
  tap()
})
document.addEventListener('click', () => {
  if (Date.now() - touched > 1000) tap()
})
document.getElementById('known').addEventListener('click', (event) => {
  event.stopPropagation()
  showHint(false)
})

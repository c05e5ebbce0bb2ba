import { createApp } from 'vue'
import '@/static/app.css'
import { pinia } from '@/store'
import { setLocator } from '@/store/location'
import { globalSocketIO } from '@/utils/globalSocket'
import { beginHome } from '@/utils/homeStart'
import { initCityInfo, updateStatCommonProperty } from '@/utils/stat'
import '@/router'
import { pageRoutes } from '@/router/pages'
import App from '@/App.vue'
import { ownMaps } from '@/components/map/maps'
import { installHelpers } from '@/instance'
import { isTemplateFun, onExit, onHide, onLaunch, onShow } from '@/lifecycle'
import { events, phone, PopupLayer, preparePhone, startApp } from '@/shell'
import emptyData from '@/components/emptyData.vue'
import LoadFailed from '@/components/LoadFailed.vue'
import loadingState from '@/components/loadingState.vue'
import loginPop from '@/components/loginPop.vue'
import svgGroup from '@/components/svgGroup.vue'
import TopHeader from '@/components/TopHeader.vue'
import home from '@/pages/index/index.vue'

// Most starts open the home page, so it is bundled with the app's main file instead of fifty files loaded one by one.
pageRoutes[0]!.load = async () => ({ default: home })

setLocator(initCityInfo)
events.on('session:started', ({ memberId }) => {
  globalSocketIO.initialModule()
  updateStatCommonProperty({ memberId })
})
events.on('session:switched', globalSocketIO.initialModule)
events.on('session:ended', () => {
  updateStatCommonProperty({ memberId: 0 })
  globalSocketIO.closeSocket()
})

/**
 * Preloads the goods page, which most users open first. Running its code takes longer than a frame, so the load waits
 * until the browser is idle. iPhones have no `requestIdleCallback`.
 */
const readyGoodsPage = () => {
  const load = () => void import('@/standard/product/detail.vue').catch(() => {})
  if (!('requestIdleCallback' in window)) return load()
  requestIdleCallback((idle) => idle.timeRemaining() > 40 ? load() : setTimeout(readyGoodsPage, 500))
}

const start = async () => {
  await preparePhone()
  if (__DEMO__) await import('../demo/phone')
  phone.maps ??= ownMaps
  const app = createApp(App).use(pinia)
  installHelpers(app)
  app.component('PopupLayer', PopupLayer).component('loginPop', loginPop)
  app.component('loadingState', loadingState).component('LoadFailed', LoadFailed).component('emptyData', emptyData)
  app.component('svgGroup', svgGroup).component('TopHeader', TopHeader)
  void isTemplateFun()
  startApp({ launch: onLaunch, show: onShow, hide: onHide, exit: onExit })
  beginHome()
  app.mount('#app')
  // Preload the offline page: it couldn't be loaded once the network is gone.
  import('@/standard/netNetwork/netNetwork.vue').catch(() => {})
  setTimeout(readyGoodsPage, 1500)
}

void start()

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

// Most starts lead to the home: it lies in the app's own file, not in fifty that have to be fetched one by one.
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
 * Most ways lead to a goods: its page is there before the first tap. Starting its files takes longer than a frame, so a
 * list that is being scrolled comes first; iPhones don't tell when they are idle.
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
  // It must be there when nothing can be loaded any more.
  import('@/standard/netNetwork/netNetwork.vue').catch(() => {})
  setTimeout(readyGoodsPage, 1500)
}

void start()

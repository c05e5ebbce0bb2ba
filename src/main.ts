import { createApp } from 'vue'
import '@/static/app.css'
import { pinia } from '@/store'
import '@/router'
import App from '@/App.vue'
import { installHelpers } from '@/instance'
import { isTemplateFun, onExit, onHide, onLaunch, onShow } from '@/lifecycle'
import { PopupLayer, startApp } from '@/shell'
import loadingState from '@/components/loadingState.vue'
import loginPop from '@/components/loginPop.vue'

const start = async () => {
  if (__DEMO__) await import('../demo/phone')
  const app = createApp(App).use(pinia)
  installHelpers(app)
  app.component('PopupLayer', PopupLayer).component('loadingState', loadingState).component('loginPop', loginPop)
  void isTemplateFun()
  startApp({ launch: onLaunch, show: onShow, hide: onHide, exit: onExit })
  app.mount('#app')
}

void start()

import config from '@/config'
import { dynaSetTabbar, refreshDiyStyle } from '@/diyStyle'
import { checkAppShareArgument, clearRunTimeArg, normalizeAppLivePath } from '@/launch/links'
import { appOperation, AppWithH5 } from '@/launch/operation'
import { cleanPastedNumbers } from '@/launch/pastedNumbers'
import { http, parseQuery, queryText, replaceAll, storage, systemInfo, type ShowOptions } from '@/shell'
import { showMineBadge, SuperState, useStore } from '@/store'
import { globalData } from '@/store/globalData'
import { disposeAndroidPermissionPurpose, initAndroidPermissionPurpose } from '@/utils/app-permission-purpose'
import { attempt } from '@/utils/attempt'
import { localTime, mallNow } from '@/utils/common'
import { globalSocketIO } from '@/utils/globalSocket'

const phonesWithHomeBar = ['iPhone X', 'iPhone 11', 'iPhone 11 Pro Max', 'iPhone XR', 'iPhoneXS']

/** Parameters of a URL, which begin behind its first "?" or "&". */
const parseQueryString = (url: string) => parseQuery(/[?&]([^#]*)/.exec(url)?.[1] ?? '')

/** Stores the ids of the WeChat message templates that a member can subscribe to. */
export const isTemplateFun = async () => {
  const url = `${config.apiUrl}v3/member/front/MPSubscribeMsg/getActiveTpl`
  const answer = await http<{ state: number, data?: { priTmplId: string }[] }>({ url }).catch(() => undefined)
  if (answer?.data.state === 200) storage.set('isTemplate', (answer.data.data ?? []).map(({ priTmplId }) => priTmplId))
}

const measure = async () => {
  const { model, statusBarHeight } = await systemInfo()
  globalData.bottomSateArea = phonesWithHomeBar.includes(model) ? '30rpx' : 0
  globalData.statusBarHeight = statusBarHeight
}

export const onLaunch = () => {
  initAndroidPermissionPurpose()
  cleanPastedNumbers()
  appOperation()
  void AppWithH5()
  void refreshDiyStyle()
  dynaSetTabbar()
  showMineBadge(useStore().userCenterData.myTabBadgeCount)
  globalSocketIO.initialModule()
  void measure()
}

/** Stores the parameters of a shared live-room link for the player. */
const showLiveRoom = ({ path, query }: ShowOptions) => {
  const values = query.q && attempt(() => parseQueryString(decodeURIComponent(query.q!)))
  if (values) {
    storage.set('liveDataBoll', true)
    storage.set('liveData', values)
  }
  if (path === 'extra/live/livePlay') {
    const { q: _q, ...rest } = query
    replaceAll(`/${normalizeAppLivePath(path)}${queryText(rest)}`)
  }
}

/** Stores the id of the store whose link or code the user has opened. If the user registers later, the store gets the credit for it. */
const captureStore = ({ q, query }: ShowOptions) => {
  const found = [
    () => q && new URL(decodeURIComponent(q)).searchParams.get('storeId'),
    () => query.q && parseQueryString(decodeURIComponent(query.q)).storeId,
    () => query.scene,
    () => query.storeId,
  ]
  for (const read of found) {
    const storeId = attempt(read)
    if (storeId && !storage.get('storeId')) storage.set('storeId', storeId)
  }
}

/** Marks a paid membership as expired if it has ended since the member's data was loaded. Otherwise the app would still show the member's prices. */
const expireMembership = () => {
  const store = useStore()
  const hasEnded = store.isSuper && Number(localTime(store.userCenterData.superExpirationTime)) < mallNow()
  if (hasEnded) store.setUserCenterData({ ...store.userCenterData, isSuper: SuperState.Expired })
}

export const onShow = (options: ShowOptions) => {
  expireMembership()
  storage.remove('routeNetwork')
  storage.remove('netNetwork')
  checkAppShareArgument()
  storage.set('liveDataBoll', false)
  if (['extra/live/livePlay', 'extra/live/livePlayApp'].includes(options.path)) showLiveRoom(options)
  captureStore(options)
}

export const onHide = clearRunTimeArg
export const onExit = disposeAndroidPermissionPurpose

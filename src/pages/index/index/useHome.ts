import { computed, onScopeDispose, ref, watch } from 'vue'
import { ShopType } from '@/api/goods'
import { useDecoration } from '@/components/homeDeco/useDecoration'
import { useAnswer } from '@/composables/useAnswer'
import { useDeliveryPlace } from '@/composables/useDeliveryPlace'
import { onPullDownRefresh, onShow, stopPullDownRefresh, useOpenPage } from '@/shell'
import { useStore } from '@/store'
import { askDecoration, askSettings } from '@/utils/homeStart'
import { readHomeSettings } from '../homeSettings'

/** Delays in ms after which a home page that failed to load is loaded again automatically. */
const delays = [500, 1000, 2000, 4000, 8000, 15000]

/** Settings and blocks of the home page. The blocks depend on the selected home page (ordinary or same-city). Those of the same-city home page also depend on the delivery place. */
export const useHome = () => {
  const store = useStore()
  const page = useOpenPage()
  const { placeKey } = useDeliveryPlace()
  const homeTopIndex = ref<ShopType>(ShopType.Ordinary)

  const { data: settings, hasFailed: hasNoSettings, load: readSettings } = useAnswer(askSettings, {
    onRefused: () => {},
    onData: (values) => getHomeTab(readHomeSettings(values).homeTopIndex),
  })
  const homeSettings = computed(() => settings.value && readHomeSettings(settings.value))

  /** `_place` isn't sent to the server. It only makes the requests for two places different from each other. Otherwise, after a failed request for a new place, the blocks of the old place would stay on the screen. */
  const { hasFailed: hasNoDeco, load: readDeco, forget, ...decoration } = useDecoration((home: ShopType, _place: string) => askDecoration(home), { onRefused: () => {} })
  let lastPlace = ''
  const loadData = () => {
    lastPlace = placeKey.value
    return readDeco(homeTopIndex.value, homeTopIndex.value === ShopType.SameCity ? lastPlace : '')
  }
  const getHomeTab = (home: ShopType) => {
    homeTopIndex.value = home
    store.setHomeShopType(home)
    forget()
    void loadData()
  }

  const followPlace = () => {
    if (page.isShown && settings.value && homeTopIndex.value === ShopType.SameCity && placeKey.value !== lastPlace) void loadData()
  }
  watch(placeKey, followPlace)
  onShow(followPlace)

  const load = () => settings.value ? loadData() : readSettings()
  void load()

  const isFailing = computed(() => hasNoSettings.value || hasNoDeco.value)
  /** Keeps the failure notice on the page during an automatic retry. */
  const isRetrying = ref(false)
  const retry = async () => {
    isRetrying.value = true
    await load()
    isRetrying.value = false
  }
  let timer: ReturnType<typeof setTimeout> | undefined
  let retries = 0
  const retryLater = () => {
    clearTimeout(timer)
    if (retries < delays.length) timer = setTimeout(retry, delays[retries++])
  }
  watch(isFailing, (isFailed) => isFailed && retryLater())
  onScopeDispose(() => clearTimeout(timer))

  /** Changing this key redraws the page. */
  const updateKey = ref(0)
  onPullDownRefresh(async () => {
    await load()
    stopPullDownRefresh()
    updateKey.value += 1
  })

  return {
    ...decoration, homeTopIndex, homeSettings, updateKey, getHomeTab,
    hasFailed: computed(() => isFailing.value || isRetrying.value),
    homeType: computed(() => homeTopIndex.value === ShopType.SameCity ? 'o2o_home' : 'home'),
  }
}

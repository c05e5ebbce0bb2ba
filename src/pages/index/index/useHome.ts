import { computed, onScopeDispose, ref, watch } from 'vue'
import { useDecoration } from '@/components/homeDeco/useDecoration'
import { useAnswer } from '@/composables/useAnswer'
import { useDeliveryPlace } from '@/composables/useDeliveryPlace'
import { onPullDownRefresh, onShow, stopPullDownRefresh, useOpenPage } from '@/shell'
import { useStore } from '@/store'
import { askDecoration, askSettings, type Home } from '@/utils/homeStart'
import { readHomeSettings } from '../homeSettings'

/** The app opens here: what has failed is asked for again by itself, after so many ms each time. */
const delays = [500, 1000, 2000, 4000, 8000, 15000]

/** The home's settings and its decoration, which follow the chosen home and the place of delivery. */
export const useHome = () => {
  const store = useStore()
  const page = useOpenPage()
  const { placeKey } = useDeliveryPlace()
  const homeTopIndex = ref<Home>(1)

  const { data: settings, hasFailed: hasNoSettings, load: readSettings } = useAnswer(askSettings, {
    onRefused: () => {},
    onData: (values) => getHomeTab(readHomeSettings(values).homeTopIndex),
  })
  const homeSettings = computed(() => settings.value && readHomeSettings(settings.value))

  /** The same-city home is another one at each place. */
  const { hasFailed: hasNoDeco, load: readDeco, forget, ...decoration } = useDecoration((home: Home, _place: string) => askDecoration(home), { onRefused: () => {} })
  let lastPlace = ''
  const loadData = () => {
    lastPlace = placeKey.value
    return readDeco(homeTopIndex.value, homeTopIndex.value === 2 ? lastPlace : '')
  }
  const getHomeTab = (home: Home) => {
    homeTopIndex.value = home
    store.setHomeShopType(home)
    forget()
    void loadData()
  }

  const followPlace = () => {
    if (page.isShown && settings.value && homeTopIndex.value === 2 && placeKey.value !== lastPlace) void loadData()
  }
  watch(placeKey, followPlace)
  onShow(followPlace)

  const load = () => settings.value ? loadData() : readSettings()
  void load()

  const isFailing = computed(() => hasNoSettings.value || hasNoDeco.value)
  /** A try that nobody asked for leaves the page as it is. */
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

  /** Another value draws the page anew. */
  const updateKey = ref(0)
  onPullDownRefresh(async () => {
    await load()
    stopPullDownRefresh()
    updateKey.value += 1
  })

  return {
    ...decoration, homeTopIndex, homeSettings, updateKey, getHomeTab,
    hasFailed: computed(() => isFailing.value || isRetrying.value),
    homeType: computed(() => homeTopIndex.value === 2 ? 'o2o_home' : 'home'),
  }
}

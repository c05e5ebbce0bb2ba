import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import type { DecoPage } from '@/api/system'
import { useDeliveryPlace } from '@/composables/useDeliveryPlace'
import { onHide, onPullDownRefresh, onShow, stopPullDownRefresh } from '@/shell'
import { useStore } from '@/store'
import { useLocation } from '@/store/location'
import { beginsWithCategories, readBlocks, readOpenScreen, type DecoBlock } from '@/utils/decoPage'
import { askDecoration, askSettings, takeHomeStart, type Home } from '@/utils/homeStart'
import type { Answer } from '@/utils/request'
import { readHomeSettings } from './homeSettings'

const delays = [500, 1000, 2000, 4000, 8000, 15000]

/** The home's settings and its decoration, which follow the chosen home and the place of delivery, and are asked for again when they fail. */
export const useHome = () => {
  const store = useStore()
  const location = useLocation()
  const { placeKey } = useDeliveryPlace()

  const homeTopIndex = ref<Home>(1)
  const homeTabType = ref(false)
  const o2oTitle = ref('')
  const homeSettingReady = ref(false)
  const deco_data = shallowRef<DecoBlock[] | null>([])
  const openScreen = shallowRef<ReturnType<typeof readOpenScreen>>()
  const home_is_show_top_cat = ref(true)
  /** Another value draws the page anew. */
  const updateKey = ref(0)
  const hasGivenUp = ref(false)

  let homeDecoRequestSeq = 0
  let lastO2oDecoLocationKey: string | undefined
  let homeRetryCount = 0
  let homeRetryTimer: ReturnType<typeof setTimeout> | undefined
  let isVisible = false

  /** What the app's start has asked for already; good for one try. */
  let early = takeHomeStart()
  const answerFor = (home: Home) => {
    const isAsked = early?.home === home && (home === 1 || early.place === location.area_variant)
    const answer = isAsked ? early!.decoration : askDecoration(home)
    early = undefined
    return answer
  }

  /** Throws when a text of the decoration is broken; what was read before it stays. */
  const apply = ({ state, data }: Answer<DecoPage | undefined>) => {
    if (state !== 200) throw new Error(`The home's decoration is answered with ${state}`)
    deco_data.value = readBlocks(data)
    if (deco_data.value) home_is_show_top_cat.value = beginsWithCategories(deco_data.value)
    openScreen.value = readOpenScreen(data)
  }

  const loadData = async () => {
    const mine = ++homeDecoRequestSeq
    const home = homeTopIndex.value
    if (home === 2) lastO2oDecoLocationKey = placeKey.value
    hasGivenUp.value = false
    try {
      const answer = await answerFor(home)
      if (mine === homeDecoRequestSeq) apply(answer)
    } catch {
      if (mine === homeDecoRequestSeq) scheduleHomeRetry()
    }
  }

  let isReading = false
  const getSetting = async () => {
    if (isReading || homeSettingReady.value) return
    isReading = true
    const answer = await (early?.settings ?? askSettings()).catch(() => undefined)
    isReading = false
    if (answer?.state !== 200) {
      early = undefined
      return scheduleHomeRetry()
    }
    const settings = readHomeSettings(answer.data)
    homeTopIndex.value = settings.homeTopIndex
    homeTabType.value = settings.homeTabType
    o2oTitle.value = settings.o2oTitle
    store.setHomeShopType(homeTopIndex.value)
    homeSettingReady.value = true
    homeRetryCount = 0
    await loadData()
  }

  const load = () => homeSettingReady.value ? loadData() : getSetting()

  const scheduleHomeRetry = () => {
    if (homeRetryTimer) return
    const delay = delays[homeRetryCount]
    hasGivenUp.value = delay === undefined
    if (delay === undefined) return
    homeRetryCount += 1
    homeRetryTimer = setTimeout(() => {
      homeRetryTimer = undefined
      void load()
    }, delay)
  }

  const getHomeTab = (home: Home) => {
    homeTopIndex.value = home
    store.setHomeShopType(home)
    deco_data.value = []
    void loadData()
  }

  const refreshO2oDecoForLocationChange = () => {
    if (isVisible && homeSettingReady.value && homeTopIndex.value === 2 && placeKey.value !== lastO2oDecoLocationKey) void loadData()
  }
  watch(placeKey, refreshO2oDecoForLocationChange)
  onShow(() => {
    isVisible = true
    refreshO2oDecoForLocationChange()
  })
  onHide(() => void (isVisible = false))

  onPullDownRefresh(async () => {
    await loadData()
    stopPullDownRefresh()
    updateKey.value += 1
    void getSetting()
  })

  onScopeDispose(() => {
    clearTimeout(homeRetryTimer)
    homeDecoRequestSeq += 1
  })

  void getSetting()

  return {
    homeTopIndex, homeTabType, o2oTitle, homeSettingReady, deco_data, openScreen, home_is_show_top_cat, updateKey, hasGivenUp, getHomeTab, load,
    homeType: computed(() => homeTopIndex.value === 2 ? 'o2o_home' : 'home'),
  }
}

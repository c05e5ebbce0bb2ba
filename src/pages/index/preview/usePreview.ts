import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { decoIndex, decoTemplate, getSettings, type DecoPage } from '@/api/system'
import { readFamily } from '@/diyStyle'
import { usePage } from '@/shell'
import type { StyleVariables } from '@/store'
import { beginsWithCategories, readBlocks, readOpenScreen, type DecoBlock } from '@/utils/decoPage'
import { askDecoration, type Home } from '@/utils/homeStart'
import { readHomeSettings } from '../index/homeSettings'

export interface PreviewTab { title: string, selectImg?: { img?: string }, autoImg?: { img?: string } }

/** A home that isn't published yet, or a template for one, by the id in the page's query. Beside the home the other, published one can be looked at. */
export const usePreview = () => {
  const { id = '', source, homeType: kind } = usePage().query
  const isTemplate = source === 'templateMarket'

  const homeTopIndex = ref<Home>(1)
  const homeTabType = ref(false)
  const isReady = ref(isTemplate)
  const hasFailed = ref(false)
  const deco_data = shallowRef<DecoBlock[] | null>([])
  const openScreen = shallowRef<ReturnType<typeof readOpenScreen>>()
  const home_is_show_top_cat = ref(true)
  const tabs = shallowRef<PreviewTab[]>([])
  /** The decoration's own colours; without any the app keeps its own. */
  const mixColors = shallowRef<StyleVariables>({})

  const apply = (page: DecoPage | undefined) => {
    deco_data.value = readBlocks(page)
    if (deco_data.value) home_is_show_top_cat.value = beginsWithCategories(deco_data.value)
    openScreen.value = readOpenScreen(page)
    if (page?.bottomBar) tabs.value = JSON.parse(page.bottomBar).data ?? []
    mixColors.value = page?.styleColor ? readFamily('map_text', '--color_halo', JSON.parse(page.styleColor)) : {}
  }

  /** The home that the id names. */
  let ownHome: Home = 1
  const ask = () => {
    if (isTemplate) return decoTemplate(id)
    return homeTopIndex.value === ownHome ? decoIndex({ homeId: id }) : askDecoration(homeTopIndex.value)
  }
  const readSettings = async () => {
    const { state, data } = await getSettings('o2o_is_enable', 'o2o_mobile_homepage_display')
    if (state !== 200) throw new Error(`The settings are answered with ${state}`)
    homeTabType.value = readHomeSettings(data).homeTabType
    if (Number(data[0]) === 1 && kind === 'O2O') homeTopIndex.value = ownHome = 2
    isReady.value = true
  }

  let question = 0
  const load = async () => {
    const mine = ++question
    hasFailed.value = false
    try {
      if (!isReady.value) await readSettings()
      const { state, data } = await ask()
      if (mine !== question) return
      if (state !== 200) throw new Error(`The decoration is answered with ${state}`)
      apply(data)
    } catch {
      if (mine === question) hasFailed.value = true
    }
  }
  void load()
  onScopeDispose(() => void (question += 1))

  const getHomeTab = (home: Home) => {
    homeTopIndex.value = home
    deco_data.value = []
    void load()
  }

  return {
    homeTopIndex, homeTabType, isReady, hasFailed, deco_data, openScreen, home_is_show_top_cat, tabs, mixColors, load, getHomeTab,
    homeType: computed(() => homeTopIndex.value === 2 ? 'o2o_home' : 'home'),
  }
}

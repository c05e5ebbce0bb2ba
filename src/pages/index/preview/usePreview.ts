import { computed, ref, shallowRef } from 'vue'
import { ShopType } from '@/api/goods'
import { decoIndex, decoTemplate, getSettings } from '@/api/system'
import { useDecoration } from '@/components/homeDeco/useDecoration'
import { useAnswer } from '@/composables/useAnswer'
import { readFamily } from '@/diyStyle'
import { usePage } from '@/shell'
import type { StyleVariables } from '@/store'
import { readJson } from '@/utils/attempt'
import { askDecoration } from '@/utils/homeStart'
import { readHomeSettings } from '../homeSettings'

export interface PreviewTab { title: string, selectImg?: { img?: string }, autoImg?: { img?: string } }

/** Loads a draft or a template of a home page, by the id in the query. A draft belongs to one of two home pages, ordinary or same-city. The other home page shows its published version. */
export const usePreview = () => {
  const { id = '', source, homeType: kind } = usePage().query
  const isTemplate = source === 'templateMarket'

  /** Home page that the draft belongs to. */
  let ownHome: ShopType = ShopType.Ordinary
  const homeTopIndex = ref<ShopType>(ShopType.Ordinary)
  const tabs = shallowRef<PreviewTab[]>([])
  /** Colours that the draft or template sets. If it sets none, the app's own colours apply. */
  const mixColors = shallowRef<StyleVariables>({})

  const ask = (home: ShopType) => {
    if (isTemplate) return decoTemplate(id)
    return home === ownHome ? decoIndex({ homeId: id }) : askDecoration(home)
  }
  const { hasFailed: hasNoDeco, load, forget, ...decoration } = useDecoration(ask, {
    onData: ({ page }) => {
      tabs.value = readJson<{ data?: PreviewTab[] }>(page?.bottomBar)?.data ?? tabs.value
      const colours = readJson<Parameters<typeof readFamily>[2]>(page?.styleColor)
      mixColors.value = colours ? readFamily('map_text', '--color_halo', colours) : {}
    },
  })
  const getHomeTab = (home: ShopType) => {
    homeTopIndex.value = home
    forget()
    void load(home)
  }

  const { data: settings, hasFailed: hasNoSettings, load: readSettings } = useAnswer(() => getSettings('o2o_is_enable', 'o2o_mobile_homepage_display'), {
    onData: ([isEnabled]) => {
      if (Number(isEnabled) === 1 && kind === 'O2O') ownHome = ShopType.SameCity
      getHomeTab(ownHome)
    },
  })
  if (isTemplate) void load(ShopType.Ordinary)
  else void readSettings()

  return {
    ...decoration, homeTopIndex, tabs, mixColors, getHomeTab,
    isReady: computed(() => isTemplate || Boolean(settings.value)),
    hasFailed: computed(() => hasNoSettings.value || hasNoDeco.value),
    homeTabType: computed(() => Boolean(settings.value && readHomeSettings(settings.value).homeTabType)),
    homeType: computed(() => homeTopIndex.value === ShopType.SameCity ? 'o2o_home' : 'home'),
  }
}

import { ref, shallowRef } from 'vue'
import { decoIndex, getSettings } from '@/api/system'
import { platform } from '@/shell'
import { beginsWithCategories, readBlocks, readOpenScreen, type DecoBlock } from '@/utils/decoPage'

interface Home {
  /** The mall's switch for it. */
  setting: 'integral_mall_is_enable' | 'spreader_is_enable'
  type: 'integral' | 'spreader'
  /** What it draws of a decoration. */
  blocksOf: (blocks: DecoBlock[] | null) => DecoBlock[] | null
}

/** Whether a home beside the mall's own is open, and how the office has decorated it. */
export const useSideHome = ({ setting, type, blocksOf }: Home) => {
  const activity_open = ref<boolean>()
  const deco_data = shallowRef<DecoBlock[] | null>([])
  const openScreen = shallowRef<Partial<ReturnType<typeof readOpenScreen>>>({})
  const home_is_show_top_cat = ref(true)
  const hasFailed = ref(false)

  const getDecoInfo = async () => {
    const { state, data } = await decoIndex({ os: platform, type })
    if (state !== 200) throw new Error(`The decoration is answered with ${state}`)
    const blocks = readBlocks(data)
    deco_data.value = blocksOf(blocks)
    openScreen.value = readOpenScreen(data)
    home_is_show_top_cat.value = Boolean(blocks && beginsWithCategories(blocks))
  }

  const load = async () => {
    hasFailed.value = false
    try {
      const { state, data } = await getSettings(setting)
      if (state !== 200) throw new Error(`The switch is answered with ${state}`)
      activity_open.value = Number(data[0]) === 1
      if (activity_open.value) await getDecoInfo()
    } catch {
      hasFailed.value = true
    }
  }
  void load()
  return { activity_open, deco_data, openScreen, home_is_show_top_cat, hasFailed, load }
}

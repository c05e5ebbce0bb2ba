import { computed } from 'vue'
import { decoIndex, getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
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
  const { data: deco, hasFailed: hasNoDeco, load: getDecoInfo } = useAnswer(() => decoIndex({ os: platform, type }))
  const { data: switches, hasFailed: hasNoSwitch, load } = useAnswer(() => getSettings(setting), {
    onData: () => void (activity_open.value && getDecoInfo()),
  })
  void load()

  /** Undefined until the mall has told it. */
  const activity_open = computed(() => switches.value && Number(switches.value[0]) === 1)
  const blocks = computed(() => deco.value ? readBlocks(deco.value) : [])
  const deco_data = computed(() => deco.value ? blocksOf(blocks.value) : [])
  const openScreen = computed(() => deco.value ? readOpenScreen(deco.value) : {})
  const home_is_show_top_cat = computed(() => !deco.value || Boolean(blocks.value && beginsWithCategories(blocks.value)))
  const hasFailed = computed(() => hasNoSwitch.value || hasNoDeco.value)
  return { activity_open, deco_data, openScreen, home_is_show_top_cat, hasFailed }
}

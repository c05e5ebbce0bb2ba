import { computed } from 'vue'
import { decoIndex, getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { platform } from '@/shell'
import type { DecoBlock } from '@/utils/decoPage'
import { useDecoration } from './useDecoration'

interface Home {
  /** Setting that switches the home page on. */
  setting: 'integral_mall_is_enable' | 'spreader_is_enable'
  type: 'integral' | 'spreader'
  /** Selects the blocks that the home page can show. */
  blocksOf: (blocks: DecoBlock[] | null) => DecoBlock[] | null
}

/** Content of the points mall's or the promoters' home page, and whether the mall has switched that page on. */
export const useSideHome = ({ setting, type, blocksOf }: Home) => {
  const { deco_data: blocks, openScreen, home_is_show_top_cat, hasFailed: hasNoDeco, load: getDecoInfo } = useDecoration(() => decoIndex({ os: platform, type }))
  const { data: switches, hasFailed: hasNoSwitch } = useAnswer(() => getSettings(setting), {
    immediate: true,
    onData: () => void (activity_open.value && getDecoInfo()),
  })

  /** Whether the home page is switched on. Undefined until the setting is loaded. */
  const activity_open = computed(() => switches.value && Number(switches.value[0]) === 1)
  const deco_data = computed(() => blocksOf(blocks.value))
  const hasFailed = computed(() => hasNoSwitch.value || hasNoDeco.value)
  return { activity_open, deco_data, openScreen, home_is_show_top_cat, hasFailed }
}

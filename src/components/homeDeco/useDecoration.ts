import { computed } from 'vue'
import type { DecoPage } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { TransportError } from '@/shell'
import { attempt } from '@/utils/attempt'
import { beginsWithCategories, readBlocks, readOpenScreen } from '@/utils/decoPage'
import type { Answer } from '@/utils/request'

interface Decoration { page: DecoPage | undefined, blocks: ReturnType<typeof readBlocks>, openScreen: ReturnType<typeof readOpenScreen> }

/** A page whose texts are broken tells nothing. */
const read = async (asked: Promise<Answer<DecoPage | undefined>>): Promise<Answer<Decoration>> => {
  const answer = await asked
  if (answer.state !== 200) return answer as Answer<never>
  const page = answer.data
  const data = attempt(() => ({ page, blocks: readBlocks(page), openScreen: readOpenScreen(page) }))
  if (!data) throw new TransportError('request:fail broken decoration')
  return { ...answer, data }
}

/** Reads a decorated page as `HomeDeco` draws it. */
export const useDecoration = <Asked extends unknown[] = []>(
  ask: (...asked: Asked) => Promise<Answer<DecoPage | undefined>>,
  options: { onData?: (decoration: Decoration) => void, onRefused?: () => void } = {},
) => {
  const { data: decoration, hasFailed, load, forget } = useAnswer((...asked: Asked) => read(ask(...asked)), options)
  return {
    /** Empty until it is read, null when nothing is decorated. */
    deco_data: computed(() => decoration.value ? decoration.value.blocks : []),
    openScreen: computed(() => decoration.value?.openScreen),
    home_is_show_top_cat: computed(() => !decoration.value?.blocks || beginsWithCategories(decoration.value.blocks)),
    hasFailed, load, forget,
  }
}

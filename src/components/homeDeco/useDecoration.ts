import { computed } from 'vue'
import type { DecoPage } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { TransportError } from '@/shell'
import { attempt } from '@/utils/attempt'
import { beginsWithCategories, readBlocks, readOpenScreen } from '@/utils/decoPage'
import type { Answer } from '@/utils/request'

interface Decoration { page: DecoPage | undefined, blocks: ReturnType<typeof readBlocks>, openScreen: ReturnType<typeof readOpenScreen> }

/** Reads the blocks of a page from a response. Invalid data counts as a failed request. */
const read = async (asked: Promise<Answer<DecoPage | undefined>>): Promise<Answer<Decoration>> => {
  const answer = await asked
  if (answer.state !== 200) return answer as Answer<never>
  const page = answer.data
  const data = attempt(() => ({ page, blocks: readBlocks(page), openScreen: readOpenScreen(page) }))
  if (!data) throw new TransportError('request:fail broken decoration')
  return { ...answer, data }
}

/** Loads a page made of blocks, in the form that the component `HomeDeco` needs. */
export const useDecoration = <Asked extends unknown[] = []>(
  ask: (...asked: Asked) => Promise<Answer<DecoPage | undefined>>,
  options: { onData?: (decoration: Decoration) => void, onRefused?: () => void } = {},
) => {
  const { data: decoration, hasFailed, load, forget } = useAnswer((...asked: Asked) => read(ask(...asked)), options)
  return {
    /** Blocks of the page: an empty list while they load, null if the staff hasn't set up the page. */
    deco_data: computed(() => decoration.value ? decoration.value.blocks : []),
    openScreen: computed(() => decoration.value?.openScreen),
    home_is_show_top_cat: computed(() => !decoration.value?.blocks || beginsWithCategories(decoration.value.blocks)),
    hasFailed, load, forget,
  }
}

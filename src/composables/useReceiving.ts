import { computed } from 'vue'
import type { NoticeTemplate } from '@/api/msg'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Which messages somebody wants. A switch shows what the mall has stored, not what was asked of it. */
export const useReceiving = <Group>(
  read: () => Promise<Answer<Group[]>>,
  write: (data: { tplCode: string, isReceive: 0 | 1 }) => Promise<Answer>,
) => {
  const { data, hasFailed: isRefused, load } = useAnswer(read)
  const hasFailed = computed(() => isRefused.value || data.value?.length === 0)
  const groups = computed(() => data.value ?? [])

  const { run } = useBusy()
  const change = ({ tplCode, isReceive }: NoticeTemplate) => run(async () => {
    try {
      const { state, msg: text } = await write({ tplCode, isReceive: Number(isReceive) === 0 ? 1 : 0 })
      if (state !== 200) msg(text)
    } finally {
      // A lost answer may have changed it, too.
      await load()
    }
  }, tplCode)
  return { groups, hasFailed, load, change }
}

/** A template as a switch. */
export const receivingRow = ({ tplName, isReceive }: NoticeTemplate) => ({ name: tplName, isOn: Number(isReceive) === 1 })

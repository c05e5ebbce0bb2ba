import { computed } from 'vue'
import type { NoticeTemplate } from '@/api/msg'
import { useAnswer } from '@/composables/useAnswer'
import { useBusy } from '@/composables/useBusy'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Settings for the notifications that a user receives. A switch shows the state stored on the server, not the requested one. */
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
      const { state, msg: text } = await write({ tplCode, isReceive: isReceive ? 0 : 1 })
      if (state !== 200) msg(text)
    } finally {
      // Even without a response, the setting may have changed, so it is read again.
      await load()
    }
  }, tplCode)
  return { groups, hasFailed, load, change }
}

/** Turns a message template into a row with a switch. */
export const receivingRow = ({ tplName, isReceive }: NoticeTemplate) => ({ name: tplName, isOn: isReceive === 1 })

import { reactive, ref } from 'vue'
import type { Label } from '@/api/live'
import { workLabels } from '@/api/publish'
import { videoSettings } from '@/api/video'
import { onShow } from '@/shell'

/** The labels that a work can carry, and how many goods. Read at every return to the page; what can't be read stays as it was. */
export const useWorkOptions = () => {
  const label_list = ref<Label[]>([])
  const setting = reactive({ bind_goods_num: 0, member_bind_goods: 0 })

  const readLabels = async () => {
    const answer = await workLabels().catch(() => undefined)
    if (answer?.state === 200) label_list.value = answer.data.list
  }
  const readSettings = async () => {
    const answer = await videoSettings(['bind_goods_num', 'member_bind_goods']).catch(() => undefined)
    if (answer?.state !== 200) return
    for (const { name, value } of answer.data) setting[name as keyof typeof setting] = Number(value)
  }
  onShow(() => {
    void readLabels()
    void readSettings()
  })
  return { label_list, setting }
}

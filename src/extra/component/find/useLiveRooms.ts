import { computed, ref } from 'vue'
import type { Id } from '@/api/goods'
import { liveList as askRooms, type Label, type LiveRow } from '@/api/live'
import { usePagedList } from '@/composables/usePagedList'
import { useShopScope } from '@/composables/useShopScope'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'

/** Live rooms by label: the mall's, or those nearby while the same-city home is open. `hasAll` begins with a label for all of them. */
export const useLiveRooms = (hasAll: boolean) => {
  const store = useStore()
  const shopType = computed(() => store.homeShopType)
  const { scope, scopeKey: requestKey } = useShopScope(() => shopType.value)

  const openState = ref(true)
  const hasFailed = ref(false)
  const labelList = ref<Label[]>([])
  const curLabelId = ref<Id>('')
  const sourceQueueToken = ref('')
  const { rows: liveList, state, isEmpty, loadMore, refresh, restart, reload } = usePagedList(
    (page) => askRooms({ labelId: curLabelId.value || -1, ...page, ...scope() }),
    {
      immediate: false,
      rowsOf: (data) => data.liveList as LiveRow[],
      onData: (data) => void (sourceQueueToken.value = data.sourceQueueToken ?? ''),
      onRefused: () => {},
    },
  )

  /** What the labels belong to. */
  let loadedRequestKey: string | undefined
  const getLabelList = async () => {
    const key = requestKey.value
    if (key !== loadedRequestKey) {
      labelList.value = []
      curLabelId.value = ''
    }
    loadedRequestKey = key
    hasFailed.value = false
    const answer = await askRooms({ ...hasAll && { labelId: -1 }, ...scope() }).catch(() => undefined)
    if (key !== requestKey.value) return
    openState.value = answer?.state !== 258
    const isFirst = !labelList.value.length
    if (answer?.state !== 200) return void (hasFailed.value = isFirst)
    labelList.value = [...hasAll ? [{ labelId: '', labelName: L('全部') }] : [], ...answer.data.labelList ?? []]
    if (!labelList.value.some(({ labelId }) => labelId === curLabelId.value)) curLabelId.value = labelList.value[0]?.labelId ?? ''
    await (isFirst ? restart() : reload())
  }

  const changeLabel = (labelId: Id) => {
    if (labelId === curLabelId.value) return
    curLabelId.value = labelId
    sourceQueueToken.value = ''
    void restart()
  }

  return {
    openState, hasFailed, labelList, curLabelId, liveList, state, isEmpty, shopType, sourceQueueToken,
    getLabelList, changeLabel, loadMore,
    isOutdated: () => requestKey.value !== loadedRequestKey,
    refresh: () => labelList.value.length ? refresh() : getLabelList(),
  }
}

import { computed, ref } from 'vue'
import type { Id } from '@/api/goods'
import { liveList as askRooms, type Label, type LiveRow } from '@/api/live'
import { useAnswer } from '@/composables/useAnswer'
import { usePagedList } from '@/composables/usePagedList'
import { useShopScope } from '@/composables/useShopScope'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { orOff } from './orOff'

/** Live rooms with the selected label. After a switch to the same-city home, only nearby rooms are listed. `hasAll` adds a first label for all rooms. */
export const useLiveRooms = (hasAll: boolean) => {
  const store = useStore()
  const shopType = computed(() => store.homeShopType)
  const { scope, scopeKey: requestKey } = useShopScope(() => shopType.value)

  const labelList = ref<Label[]>([])
  const curLabelId = ref<Id>('')
  const sourceQueueToken = ref('')
  const { rows: liveList, state, isEmpty, loadMore, reload, restart } = usePagedList(
    (page) => askRooms({ labelId: curLabelId.value || -1, ...page, ...scope() }),
    {
      immediate: false,
      rowsOf: (data) => data.liveList as LiveRow[],
      onData: (data) => void (sourceQueueToken.value = data.sourceQueueToken ?? ''),
      onRefused: () => {},
    },
  )

  const { data: labels, hasFailed, load } = useAnswer((place: ReturnType<typeof scope>) => orOff(askRooms({ ...hasAll && { labelId: -1 }, ...place })), {
    onData: (data) => {
      if (!data) return
      const isFirst = !labelList.value.length
      labelList.value = [...hasAll ? [{ labelId: '', labelName: L('全部') }] : [], ...data.labelList ?? []]
      if (!labelList.value.some(({ labelId }) => labelId === curLabelId.value)) curLabelId.value = labelList.value[0]?.labelId ?? ''
      void (isFirst ? restart() : reload())
    },
  })
  /** Value of `requestKey` when the labels were last requested. */
  let loadedRequestKey: string | undefined
  const getLabelList = () => {
    if (requestKey.value !== loadedRequestKey) {
      labelList.value = []
      curLabelId.value = ''
    }
    loadedRequestKey = requestKey.value
    return load(scope())
  }

  const changeLabel = (labelId: Id) => {
    if (labelId === curLabelId.value) return
    curLabelId.value = labelId
    sourceQueueToken.value = ''
    void restart()
  }

  return {
    openState: computed(() => labels.value !== null),
    hasFailed, labelList, curLabelId, liveList, state, isEmpty, shopType, sourceQueueToken,
    getLabelList, changeLabel, loadMore,
    isOutdated: () => requestKey.value !== loadedRequestKey,
    refresh: () => labelList.value.length ? reload(1) : getLabelList(),
  }
}

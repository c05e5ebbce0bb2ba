import { computed, ref } from 'vue'
import { AnswerState } from '@/api/codes/answer'
import type { Id } from '@/api/goods'
import { seckillBanner, seckillGoods, seckillLabels, seckillStages, type SeckillGoods } from '@/api/promotion'
import { getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { useChange } from '@/composables/useChange'
import { usePagedList } from '@/composables/usePagedList'
import { useReminder } from '@/composables/useReminder'
import { currentRoute, usePage } from '@/shell'
import { useStore } from '@/store'
import { readJson } from '@/utils/attempt'
import { msg } from '@/utils/common'
import type { DecoLink } from '@/utils/decoLink'
import { openLogin } from '@/utils/goLogin'
import type { Answer } from '@/utils/request'

export type Banner = DecoLink & { imgUrl?: string }

const bannersOf = (text: string | undefined): Banner[] => {
  const banners = readJson<Banner[]>(text)
  return Array.isArray(banners) ? banners.filter((banner) => banner?.imgUrl) : []
}

const onRefused = <Row>({ state, msg: text }: Answer<{ list: Row[] }>) => state === AnswerState.NoRows ? { list: [] } : void msg(text)

/** Seckill goods of the day: all goods of a time slot (stage), or all goods with a label. */
export const useSeckill = () => {
  const { query } = usePage<{ seckillId?: string, stageId?: string }>()
  const { seckillId } = query
  const label_id = ref<Id>(0)
  const stage_id = ref<Id>()
  const isAll = computed(() => !Number(label_id.value))

  const { rows: goods_list, state, isEmpty, loadMore, restart, reload } = usePagedList(({ current }) => seckillGoods({
    seckillId,
    labelId: label_id.value,
    ...isAll.value && { stageId: stage_id.value },
    current,
  }), { immediate: false })

  const { data: banner, load: getBannerList } = useAnswer(() => seckillBanner({ seckillId }), { isExtra: true })
  const { data: labels, load: getSeckillList } = useAnswer(() => seckillLabels({ seckillId }), { onRefused })
  const swiper_list = computed(() => bannersOf(banner.value?.banner))
  const nav_list = computed(() => labels.value?.list ?? [])

  const chooseStage = (stageId?: Id) => {
    stage_id.value = stageId
    // After a login, the page opens again with this query.
    query.stageId = stageId && String(stageId)
    void restart()
  }
  /** If no stage is selected, or the selected one has ended, selects the stage in the query or else the first one. */
  const { data: stages, hasFailed: hasNoStages, load: getSessionList } = useAnswer(() => seckillStages({ seckillId }), {
    onRefused,
    onData: ({ list }) => {
      const isThere = list.some(({ stageId }) => stageId === stage_id.value)
      const first = list.find(({ stageId }) => String(stageId) === query.stageId) ?? list[0]
      if (isAll.value && first && !isThere) chooseStage(first.stageId)
    },
  })
  const time_list = computed(() => stages.value?.list ?? [])

  const { data: switches, hasFailed, load: ifOpen } = useAnswer(() => getSettings('seckill_is_enable'), {
    onData: () => activity_open.value && void Promise.all([getSessionList(), getSeckillList(), getBannerList()]),
  })
  /** Undefined until the setting is loaded. */
  const activity_open = computed(() => switches.value && Number(switches.value[0]) === 1)
  void ifOpen()

  const changeSort = (labelId: Id) => {
    if (labelId === label_id.value) return
    label_id.value = labelId
    chooseStage(time_list.value[0]?.stageId)
    void getSessionList()
  }

  /** Reads the goods again when a reminder has changed. Also on each return, because some goods may have been sold. */
  useChange(['reminderChanged'], () => {
    if (!activity_open.value) return
    void reload()
    void getSessionList()
  }, { onReturn: true })

  const remind = useReminder()
  const setRemind = async (goods: SeckillGoods) => {
    if (!useStore().hasLogin) return openLogin(currentRoute())
    const done = await remind(goods)
    if (!done) return
    msg(done.msg, 'success')
    // Updates the row at once, in case the list can't be loaded again. The next tap then turns the reminder off.
    goods.isRemind = !goods.isRemind
  }

  const is_show_empty = computed(() => isAll.value ? stages.value?.list.length === 0 : isEmpty.value)
  const isUnknown = computed(() => isAll.value && hasNoStages.value)
  return { activity_open, hasFailed, swiper_list, nav_list, time_list, label_id, stage_id, isAll, goods_list, state, is_show_empty, isUnknown, loadMore, changeSort, chooseStage, setRemind }
}

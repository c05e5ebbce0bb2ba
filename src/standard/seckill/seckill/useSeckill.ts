import { computed, ref, shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import {
  remindSeckill, seckillBanner, seckillGoods, seckillLabels, seckillStages, type SeckillGoods, type SeckillLabel, type SeckillStage,
} from '@/api/promotion'
import { getSettings } from '@/api/system'
import { useBusy } from '@/composables/useBusy'
import { usePagedList } from '@/composables/usePagedList'
import { currentRoute, onHide, onShow, usePage } from '@/shell'
import { useStore } from '@/store'
import { readJson } from '@/utils/attempt'
import { msg } from '@/utils/common'
import type { DecoLink } from '@/utils/decoLink'
import { openLogin } from '@/utils/goLogin'
import type { Answer } from '@/utils/request'

export type Banner = DecoLink & { imgUrl?: string }

/** What the mall's office has set, as a JSON text. */
const bannersOf = (text: string | undefined): Banner[] => {
  const banners = readJson<Banner[]>(text)
  return Array.isArray(banners) ? banners.filter((banner) => banner?.imgUrl) : []
}

/** The seckills of a day: by stage, or all that carry a label. */
export const useSeckill = () => {
  const { seckillId } = usePage<{ seckillId?: string }>().query

  /** Undefined until the mall has answered. */
  const activity_open = ref<boolean>()
  const hasFailed = ref(false)
  const swiper_list = shallowRef<Banner[]>([])
  const nav_list = shallowRef<SeckillLabel[]>([])
  const time_list = shallowRef<SeckillStage[]>([])
  const label_id = ref<Id>(0)
  const stage_id = ref<Id>()
  const hasNoStage = ref(false)
  const isAll = computed(() => !Number(label_id.value))

  const { rows: goods_list, state, isEmpty, loadMore, restart, reload } = usePagedList(({ current }) => seckillGoods({
    seckillId,
    labelId: label_id.value,
    ...isAll.value && { stageId: stage_id.value },
    current,
  }), { immediate: false })

  /** 255 says that there are none. */
  const isNone = ({ state: code }: Answer) => Number(code) === 255

  const getBannerList = async () => {
    const answer = await seckillBanner({ seckillId })
    if (answer.state === 200) swiper_list.value = bannersOf(answer.data?.banner)
    else if (!isNone(answer)) msg(answer.msg)
  }

  const getSeckillList = async () => {
    const answer = await seckillLabels({ seckillId })
    if (answer.state === 200) nav_list.value = answer.data?.list ?? []
    else if (!isNone(answer)) msg(answer.msg)
  }

  /** Without an answer the goods of all stages show. */
  const getSessionList = async () => {
    const answer = await seckillStages({ seckillId }).catch(() => undefined)
    if (answer?.state === 200) {
      time_list.value = answer.data?.list ?? []
      stage_id.value = time_list.value[0]?.stageId
      hasNoStage.value = !time_list.value.length
    } else if (answer) {
      hasNoStage.value = isNone(answer)
      if (!hasNoStage.value) msg(answer.msg)
    }
    if (!hasNoStage.value) await restart()
  }

  const ifOpen = async () => {
    const answer = await getSettings('seckill_is_enable').catch(() => undefined)
    hasFailed.value = !answer
    if (!answer) return
    activity_open.value = answer.state === 200 && Number(answer.data[0]) === 1
    if (activity_open.value) await Promise.allSettled([getSessionList(), getSeckillList(), getBannerList()])
  }
  void ifOpen()

  /** Stages begin while the page is open. */
  const refreshStages = async () => {
    const answer = await seckillStages({ seckillId }).catch(() => undefined)
    if (answer?.state === 200 && answer.data?.list?.length) time_list.value = answer.data.list
  }

  const changeSort = (labelId: Id) => {
    if (labelId === label_id.value) return
    label_id.value = labelId
    stage_id.value = time_list.value[0]?.stageId
    if (!hasNoStage.value) void restart()
    void refreshStages()
  }
  const changeList = (stageId: Id) => {
    stage_id.value = stageId
    void restart()
  }

  /** What was sold meanwhile, or reminded of. */
  let if_hide = false
  onHide(() => void (if_hide = true))
  onShow(() => {
    if (!if_hide || !activity_open.value || !stage_id.value) return
    void reload()
    void refreshStages()
  })

  const { run } = useBusy()
  const setRemind = ({ stageProductId }: SeckillGoods) => run(async () => {
    if (!useStore().hasLogin) return openLogin(currentRoute())
    const answer = await remindSeckill(stageProductId)
    msg(answer.msg, answer.state === 200 ? 'success' : 'none')
    if (answer.state === 200) await reload()
  })

  const is_show_empty = computed(() => hasNoStage.value || !isAll.value && isEmpty.value)
  return { activity_open, hasFailed, ifOpen, swiper_list, nav_list, time_list, label_id, stage_id, isAll, goods_list, state, is_show_empty, loadMore, changeSort, changeList, setRemind }
}

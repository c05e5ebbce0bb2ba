import { computed, ref, shallowRef } from 'vue'
import type { Id } from '@/api/goods'
import { spreaderOrders, sumCommission, type SpreaderOrderQuery, type SpreaderOrders } from '@/api/spreader'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

/** The fifth period is of the promoter's own choice. */
export const periods = ['今日', '昨天', '本月', '上月', '自定义']
const ownPeriod = 5

/** Whole days, from the first to the last. */
const queryOf = (navIdx: number, startTime: string, endTime: string): SpreaderOrderQuery => startTime && endTime
  ? { startTime: `${startTime} 00:00:00`, endTime: `${endTime} 23:59:59` }
  : { timeState: navIdx }

/** What a promoter has earned in all, and in a period. */
export const useCommission = () => {
  /** Unknown until the mall has told it. */
  const commiSum = ref<Id>()
  const navIdx = ref(1)
  const startTime = ref('')
  const endTime = ref('')
  const authoState = ref(true)
  const isLoading = ref(false)
  const hasFailed = ref(false)
  const found = shallowRef<SpreaderOrders>()
  let question = 0

  const orderList = computed(() => found.value?.spreaderOrderInfoVOList ?? [])
  const figures = computed(() => {
    const none = hasFailed.value ? '--' : 0
    return [
      { title: L('订单收入'), value: `¥${found.value?.income ?? none}` },
      { title: L('订单数'), value: found.value?.spreaderOrderNum ?? none },
      { title: L('邀请新用户'), value: found.value?.inviteNewSpreaderNum ?? none },
    ]
  })

  const getSum = async () => {
    const answer = await sumCommission().catch(() => undefined)
    if (answer?.state === 200) commiSum.value = answer.data
  }
  /** The period; and the sum, as long as it is missing. */
  const load = async () => {
    if (commiSum.value === undefined) void getSum()
    const mine = ++question
    isLoading.value = true
    hasFailed.value = false
    const answer = await spreaderOrders(queryOf(navIdx.value, startTime.value, endTime.value)).catch(() => undefined)
    if (mine !== question) return
    isLoading.value = false
    if (answer?.state === 200) {
      found.value = answer.data
      return
    }
    hasFailed.value = true
    authoState.value = Number(answer?.state) !== 269
    msg(answer?.msg)
  }

  const changeNav = (period: number) => {
    if (period === navIdx.value) return
    navIdx.value = period
    startTime.value = endTime.value = ''
    found.value = undefined
    isLoading.value = hasFailed.value = false
    question += 1
    if (period !== ownPeriod) void load()
  }
  const getDate = (which: 'start' | 'end', day: string) => {
    if (which === 'start') startTime.value = day
    else endTime.value = day
    if (startTime.value && endTime.value) void load()
  }

  void load()
  const isOwnPeriod = computed(() => navIdx.value === ownPeriod)
  return { commiSum, navIdx, isOwnPeriod, startTime, endTime, authoState, isLoading, hasFailed, load, orderList, figures, changeNav, getDate }
}

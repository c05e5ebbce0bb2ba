import { computed, ref } from 'vue'
import { AnswerState } from '@/api/codes/answer'
import type { Id } from '@/api/goods'
import { spreaderOrders, sumCommission, type SpreaderOrderQuery } from '@/api/spreader'
import { useAnswer } from '@/composables/useAnswer'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

/** For the fifth period, the promoter chooses the dates. */
export const periods = ['今日', '昨天', '本月', '上月', '自定义']
const ownPeriod = 5

/** Whole days from the first to the last date, if both are chosen; else one of the fixed periods. */
const queryOf = (navIdx: number, startTime: string, endTime: string): SpreaderOrderQuery => startTime && endTime
  ? { startTime: `${startTime} 00:00:00`, endTime: `${endTime} 23:59:59` }
  : { timeState: navIdx }

/** A promoter's earnings, in total and in a period. */
export const useCommission = () => {
  const navIdx = ref(1)
  const startTime = ref('')
  const endTime = ref('')
  const authoState = ref(true)
  const isOwnPeriod = computed(() => navIdx.value === ownPeriod)

  const commiSum = ref<Id>()
  /** Without earnings the server may send no sum: it counts as 0. */
  useAnswer(sumCommission, { immediate: true, onData: (sum = 0) => void (commiSum.value = sum), onRefused: () => 0 })

  const { data: found, hasFailed, load, forget } = useAnswer(spreaderOrders, {
    onRefused: ({ state, msg: text }) => {
      authoState.value = state !== AnswerState.NotPromoter
      msg(text)
    },
  })
  const read = () => load(queryOf(navIdx.value, startTime.value, endTime.value))
  void read()

  const orderList = computed(() => found.value?.spreaderOrderInfoVOList ?? [])
  const figures = computed(() => {
    const none = hasFailed.value ? '--' : 0
    const { income, spreaderOrderNum, inviteNewSpreaderNum } = found.value ?? {}
    return [
      { title: L('订单收入'), value: `¥${income ?? none}` },
      { title: L('订单数'), value: spreaderOrderNum ?? none },
      { title: L('邀请新用户'), value: inviteNewSpreaderNum ?? none },
    ]
  })
  /** Whether orders are being loaded. For a period that the promoter chooses, loading starts after both dates are set. */
  const isLoading = computed(() => !found.value && !hasFailed.value && (!isOwnPeriod.value || Boolean(startTime.value && endTime.value)))

  const changeNav = (period: number) => {
    if (period === navIdx.value) return
    navIdx.value = period
    startTime.value = endTime.value = ''
    forget()
    if (!isOwnPeriod.value) void read()
  }
  const getDate = (which: 'start' | 'end', day: string) => {
    if (which === 'start') startTime.value = day
    else endTime.value = day
    if (startTime.value && endTime.value) void read()
  }
  return { commiSum, navIdx, isOwnPeriod, startTime, endTime, authoState, isLoading, hasFailed, orderList, figures, changeNav, getDate }
}

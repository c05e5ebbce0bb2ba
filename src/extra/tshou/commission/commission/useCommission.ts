import { computed, ref } from 'vue'
import type { Id } from '@/api/goods'
import { spreaderOrders, sumCommission, type SpreaderOrderQuery } from '@/api/spreader'
import { useAnswer } from '@/composables/useAnswer'
import { L } from '@/utils/base'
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
  const navIdx = ref(1)
  const startTime = ref('')
  const endTime = ref('')
  const authoState = ref(true)
  const isOwnPeriod = computed(() => navIdx.value === ownPeriod)

  const commiSum = ref<Id>()
  /** Who hasn't earned anything may have no sum. */
  useAnswer(sumCommission, { immediate: true, onData: (sum = 0) => void (commiSum.value = sum), onRefused: () => 0 })

  const { data: found, hasFailed, load, forget } = useAnswer(spreaderOrders, {
    onRefused: ({ state, msg: text }) => {
      authoState.value = state !== 269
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
  /** An own period is asked for once both of its ends are chosen. */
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

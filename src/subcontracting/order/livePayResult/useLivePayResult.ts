import { computed, ref } from 'vue'
import { AnswerState, PayState, readPayInfo, type PayResultInfo } from '@/api/business'
import { useAnswer } from '@/composables/useAnswer'
import { useCountdown } from '@/composables/useCountdown'
import { replacePage, switchTab, useMove, usePage } from '@/shell'
import { msg } from '@/utils/common'
import { getPayResultInfo } from '@/utils/payment'
import { returnToRoom } from './liveRoom'

const returnAfter = 5

/** After the payment of an order from a live room: returns to the room, or offers another try while the order can be paid. */
export const useLivePayResult = () => {
  const { query: { paySn = '', payMethodType = 'create', resultType, shopType, ...query } } = usePage()
  const move = useMove()
  const liveId = ref(Number(query.liveId) || 0)
  const payState = ref(Number(query.payState) || (resultType === 'success' ? PayState.Paid : PayState.Unpaid))
  const isPaid = computed(() => payState.value === PayState.Paid)
  let returningLive = false

  const backLive = () => {
    if (returningLive) return
    returningLive = true
    autoBack.stop()
    payTime.stop()
    move(() => liveId.value ? returnToRoom(liveId.value) : switchTab('/pages/index/index'))
  }
  const close = () => {
    payState.value = PayState.Failed
    backLive()
  }
  const autoBack = useCountdown(backLive)
  const payTime = useCountdown(close)

  const takeOver = (result: PayResultInfo, unknownState: PayState) => {
    liveId.value = Number(result.liveId) || liveId.value
    payState.value = result.payState || unknownState
  }

  const backNormalOrder = (state?: PayState) => move(() => state === PayState.Paid
    ? replacePage('/subcontracting/order/tradeSuccess', { orderSn: paySn, sourceType: 'tradeSuccess', shopType })
    : replacePage('/subcontracting/order/list', { state: 0, shopType }))

  const goOn = () => {
    if (isPaid.value) autoBack.countFrom(returnAfter)
    else if (payState.value === PayState.Failed) backLive()
  }

  const { data: payInfo, load: getRemainingSeconds, forget } = useAnswer(() => readPayInfo({ paySn, payFrom: payMethodType === 'create' ? 1 : 2 }), {
    onData: ({ remainingSeconds }) => {
      payTime.countFrom(remainingSeconds)
      if (!payTime.seconds.value) close()
    },
    onRefused: ({ state, msg: text }) => state === AnswerState.NothingToPay ? void lookUp() : msg(text),
  })

  const lookUp = async () => {
    forget()
    const result = await getPayResultInfo(paySn)
    if (result) takeOver(result, PayState.Failed)
    goOn()
  }

  const loadResult = async () => {
    const result = await getPayResultInfo(paySn)
    if (result && !result.isLiveOrder && !liveId.value) return backNormalOrder(result.payState)
    if (result) takeOver(result, PayState.Unpaid)
    if (isPaid.value || payState.value === PayState.Failed) goOn()
    else await getRemainingSeconds()
  }
  void loadResult()

  const retryPay = () => {
    if (payTime.seconds.value <= 0 || returningLive) return
    payTime.stop()
    replacePage('/subcontracting/order/pay', { paySn, payMethodType, liveId: liveId.value, shopType })
  }

  return { payInfo, isPaid, autoBackSeconds: autoBack.seconds, remainingSeconds: payTime.seconds, backLive, retryPay }
}

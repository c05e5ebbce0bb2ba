import { computed, ref } from 'vue'
import { doDraw, drawStanding, drawWinners, type DrawActivity, type DrawResult, type DrawStanding, type Winner } from '@/api/lottery'
import { onShow, onUnload } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import { arrCom, msg } from '@/utils/common'
import { acStateOf, afterDraw, obstacleTo } from './rules'

const pollEvery = 6000

/**
 * What all five games share: the member's standing, the winners, and a draw from the tap to its result.
 * A board draws, shows in its own way what came of it, and then calls `complete`.
 */
export const useGame = (activity: DrawActivity) => {
  const { drawId, integralUse } = activity
  const acState = acStateOf(activity, Date.now())
  const isRunning = acState.flag === 1

  const standing = ref<Partial<DrawStanding>>({})
  const readStanding = async () => {
    const answer = await drawStanding(drawId).catch(() => undefined)
    if (answer?.state === 200) standing.value = answer.data
  }
  const isAvailable = computed(() => isRunning && !obstacleTo(standing.value, activity))

  const winners = ref<Winner[]>([])
  let timer: ReturnType<typeof setInterval> | undefined
  const readWinners = async () => {
    const answer = await drawWinners(drawId).catch(() => undefined)
    if (answer?.state !== 200) return
    winners.value = [...winners.value, ...arrCom(winners.value, answer.data, 'winId')]
    if (!isLeft) timer ??= setInterval(() => void readWinners(), pollEvery)
  }
  let isLeft = false
  onUnload(() => {
    isLeft = true
    clearInterval(timer)
  })
  if (isRunning) void readWinners()
  void readStanding()

  /** From the tap until the result has been closed. */
  const rollOn = ref(false)
  const lotResult = ref<DrawResult>()

  // Another day brings new chances, and other pages change the points.
  onShow(() => void (rollOn.value || readStanding()))

  /** Asks the mall for a draw; nothing when there is none to be had. */
  const draw = async (): Promise<DrawResult | undefined> => {
    if (!isRunning || rollOn.value) return undefined
    const obstacle = obstacleTo(standing.value, activity)
    if (obstacle) return void msg(obstacle)
    rollOn.value = true
    const answer = await doDraw(drawId).catch(() => undefined)
    if (answer?.state === 200) return answer.data
    rollOn.value = false
    msg(answer?.msg ?? L('网络异常，请稍后重试'))
    // What is left now, only the mall knows.
    void readStanding()
    return undefined
  }

  /** The board has shown the result: it counts now, and is told. */
  const complete = (result: DrawResult) => {
    if (standing.value.remainNum === undefined) void readStanding()
    else standing.value = afterDraw(standing.value, result, integralUse)
    setTimeout(() => void (lotResult.value = result), 500)
  }
  const revive = () => {
    lotResult.value = undefined
    rollOn.value = false
  }

  return { activity, acState, isRunning, standing, isAvailable, winners, rollOn, lotResult, draw, complete, revive }
}
export type Game = ReturnType<typeof useGame>

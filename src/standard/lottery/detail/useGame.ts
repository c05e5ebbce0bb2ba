import { computed, ref } from 'vue'
import { doDraw, drawRecords, drawStanding, drawWinners, type DrawActivity, type DrawResult, type DrawStanding, type Winner } from '@/api/lottery'
import { useAnswer } from '@/composables/useAnswer'
import { useOnce } from '@/composables/useOnce'
import { onShow, onUnload, serverTime } from '@/shell'
import { L } from '@/utils/base'
import { arrCom, isMadeSince, mallNow, msg } from '@/utils/common'
import { acStateOf, afterDraw, obstacleTo } from './rules'

const pollEvery = 6000

/**
 * What all five games share: the member's standing, the winners, and a draw from the tap to its result.
 * A board draws, shows in its own way what came of it, and then calls `complete`.
 */
export const useGame = (activity: DrawActivity) => {
  const { drawId, integralUse } = activity
  const acState = acStateOf(activity, mallNow())
  const isRunning = acState.flag === 1

  const standing = ref<Partial<DrawStanding>>({})
  const { load: readStanding, forget: ignoreAnswer } = useAnswer(() => drawStanding(drawId), { onData: (now) => void (standing.value = now) })
  const isAvailable = computed(() => isRunning && !obstacleTo(standing.value, activity))

  /** The mall's picture of the button, if it has one. */
  const buttonImage = computed(() => isAvailable.value ? activity.availableButtonImageUrl : activity.chanceOutButtonImageUrl)

  const winners = ref<Winner[]>([])
  let timer: ReturnType<typeof setInterval> | undefined
  const { load: readWinners } = useAnswer(() => drawWinners(drawId), { isExtra: true, onData: (rows) => {
    winners.value = [...winners.value, ...arrCom(winners.value, rows, 'winId')]
    timer ??= setInterval(() => void readWinners(), pollEvery)
  } })
  onUnload(() => clearInterval(timer))
  if (isRunning) void readWinners()
  void readStanding()

  /** From the tap until the result has been closed. */
  const rollOn = ref(false)
  const lotResult = ref<DrawResult>()

  // Another day brings new chances, and other pages change the points.
  onShow(() => void (rollOn.value || readStanding()))

  /**
   * The result of a draw whose answer was lost: the mall keeps what was won, and how many draws are left. A refusal holds unless
   * something was won: the chances may have gone on another phone.
   */
  const findDraw = async (before: number | undefined, since: number, isRefused: boolean): Promise<{ data: DrawResult } | false | undefined> => {
    const left = await drawStanding(drawId)
    if (left.state !== 200) return undefined
    if (before === undefined || left.data.remainNum >= before) return false
    const records = await drawRecords({ drawId, current: 1 })
    if (records.state !== 200) return undefined
    const won = records.data.list.find(({ recordTime }) => isMadeSince(recordTime, since))
    if (!won) return !isRefused && { data: { isPrize: 0, prizeName: L('谢谢参与') } }
    const prize = activity.drawPrizeVOList?.find(({ prizeName }) => prizeName === won.description)
    return { data: { ...won, isPrize: 1, prizeId: prize?.prizeId, prizeName: won.description } }
  }
  const { run } = useOnce()

  /** Asks the mall for a draw; nothing when there is none to be had. */
  const draw = async (): Promise<DrawResult | undefined> => {
    if (!isRunning || rollOn.value) return undefined
    const obstacle = obstacleTo(standing.value, activity)
    if (obstacle) return void msg(obstacle)
    rollOn.value = true
    // An answer that is still to come may hold this draw already, or not yet.
    ignoreAnswer()
    const { remainNum } = standing.value
    const since = serverTime()
    const answer = await run({ send: () => doDraw(drawId), find: (refusal) => findDraw(remainNum, since, Boolean(refusal)) })
    if (answer) return answer.data
    rollOn.value = false
    // What is left now, only the mall knows.
    void readStanding()
    return undefined
  }

  /** The board has shown the result: it counts now, and is told. */
  const complete = (result: DrawResult) => {
    if (standing.value.remainNum !== undefined) standing.value = afterDraw(standing.value, result, integralUse)
    setTimeout(() => void (lotResult.value = result), 500)
  }
  const revive = () => {
    lotResult.value = undefined
    rollOn.value = false
    // A phone may have sent the call twice by itself.
    void readStanding()
  }

  return { activity, acState, isRunning, standing, isAvailable, buttonImage, winners, rollOn, lotResult, draw, complete, revive }
}
export type Game = ReturnType<typeof useGame>

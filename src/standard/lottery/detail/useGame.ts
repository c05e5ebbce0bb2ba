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
 * State shared by all lottery games: the member's points, the number of draws left, the winners, and the draw itself.
 * A board calls `draw`, shows the result in its own way, and then calls `complete`.
 */
export const useGame = (activity: DrawActivity) => {
  const { drawId, integralUse } = activity
  const acState = acStateOf(activity, mallNow())
  const isRunning = acState.flag === 'running'

  const standing = ref<Partial<DrawStanding>>({})
  const { load: readStanding, forget: ignoreAnswer } = useAnswer(() => drawStanding(drawId), { onData: (now) => void (standing.value = now) })
  const isAvailable = computed(() => isRunning && !obstacleTo(standing.value, activity))

  /** Picture of the button, if the mall has set one. */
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

  /** True from the start of a draw until its result is closed. */
  const rollOn = ref(false)
  const lotResult = ref<DrawResult>()

  // Reads the points and the remaining draws again on each return: a new day brings new draws, and other pages change the points.
  onShow(() => void (rollOn.value || readStanding()))

  /**
   * Finds out whether a draw took place, from the number of draws left and the list of wins. If the server has refused the draw (`isRefused`),
   * only the list counts: the member may have drawn on another phone.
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

  /** Draws once. Returns undefined if the member can't draw, or after an error response. */
  const draw = async (): Promise<DrawResult | undefined> => {
    if (!isRunning || rollOn.value) return undefined
    const obstacle = obstacleTo(standing.value, activity)
    if (obstacle) return void msg(obstacle)
    rollOn.value = true
    // Ignores the response of a request that is still under way, because it may already include this draw.
    ignoreAnswer()
    const { remainNum } = standing.value
    const since = serverTime()
    const answer = await run({ change: 'memberChanged', send: () => doDraw(drawId), find: (refusal) => findDraw(remainNum, since, Boolean(refusal)) })
    if (answer) return answer.data
    rollOn.value = false
    // Only the server knows how many draws are left now.
    void readStanding()
    return undefined
  }

  /** Called when the board has shown the result of a draw. Updates the member's points and remaining draws, then opens the popup with the result. */
  const complete = (result: DrawResult) => {
    if (standing.value.remainNum !== undefined) standing.value = afterDraw(standing.value, result, integralUse)
    setTimeout(() => void (lotResult.value = result), 500)
  }
  const revive = () => {
    lotResult.value = undefined
    rollOn.value = false
    // Reads the points and the draws left again, because the phone may have sent the request twice.
    void readStanding()
  }

  return { activity, acState, isRunning, standing, isAvailable, buttonImage, winners, rollOn, lotResult, draw, complete, revive }
}
export type Game = ReturnType<typeof useGame>

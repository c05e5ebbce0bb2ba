import type { SpreaderInfo } from '@/api/spreader'

export interface Standing {
  /** What `Application` shows: 0: nothing, 1: purchases so far, 2: money spent so far, 3: the button. */
  toBeTs: 0 | 1 | 2 | 3
  butTxt: string
  disableBut: boolean
}

const byCondition = ({ type, buyAmount, minAmount, buyNum, minNum }: SpreaderInfo): Standing['toBeTs'] => {
  switch (Number(type)) {
    case 1: case 4: return 3
    case 2: return Number(buyAmount) >= Number(minAmount) ? 3 : 2
    case 3: return Number(buyNum) >= Number(minNum) ? 3 : 1
    default: return 0
  }
}

/** A member's progress on the way to becoming a promoter. */
export const standingOf = (info: SpreaderInfo): Standing => {
  const isSettled = [1, 3].includes(info.state ?? 0)
  if (isSettled) return { toBeTs: 3, butTxt: info.stateValue ?? '', disableBut: true }
  return { toBeTs: byCondition(info), butTxt: Number(info.type) === 4 ? '购买礼包' : '立即申请', disableBut: false }
}

/** How much of a bar is filled, in whole percent. */
export const percentOf = (done: number | string | undefined, needed: number | string | undefined) =>
  Math.min(100, Math.round(Number(done) / Number(needed) * 100) || 0)

import { isAmong } from '@/api/codes/code'
import { SpreaderCondition, ApplicationState, type SpreaderInfo } from '@/api/spreader'

export interface Standing {
  /** Content of `Application`: the button to apply, or the progress towards the required purchases or amount. */
  toBeTs?: 'button' | 'purchases' | 'amount'
  butTxt: string
  disableBut: boolean
}

const byCondition = ({ type, buyAmount, minAmount, buyNum, minNum }: SpreaderInfo): Standing['toBeTs'] => {
  switch (type) {
    case SpreaderCondition.Application: case SpreaderCondition.GiftPack: return 'button'
    case SpreaderCondition.Amount: return Number(buyAmount) >= Number(minAmount) ? 'button' : 'amount'
    case SpreaderCondition.Purchases: return buyNum! >= minNum! ? 'button' : 'purchases'
    default: return undefined
  }
}

/** A member's progress on the way to becoming a promoter. */
export const standingOf = (info: SpreaderInfo): Standing => {
  const isSettled = isAmong(info.state, ApplicationState.InReview, ApplicationState.Refused)
  if (isSettled) return { toBeTs: 'button', butTxt: info.stateValue ?? '', disableBut: true }
  return { toBeTs: byCondition(info), butTxt: info.type === SpreaderCondition.GiftPack ? '购买礼包' : '立即申请', disableBut: false }
}

export const percentOf = (done: number | string | undefined, needed: number | string | undefined) =>
  Math.min(100, Math.round(Number(done) / Number(needed) * 100) || 0)

import type { ReserveField } from '@/api/business'
import { L } from '@/utils/base'
import { checkEmail, checkIdentity, checkMobile, msg } from '@/utils/common'

const isFilled = ({ reserveName, reserveValue, isRequired, reserveType }: ReserveField): boolean => {
  const isNeeded = isRequired === 1
  if (!reserveValue && !isNeeded) return true
  const check = { 1: checkMobile, 2: checkIdentity, 5: checkEmail }[reserveType]
  if (check) return check(reserveValue, reserveName)
  const isGood = Boolean(reserveValue) && (Number(reserveType) !== 3 || !isNeeded || /\d/.test(reserveValue!))
  if (!isGood) msg((reserveValue ? L('请输入正确的') : L('请输入')) + reserveName)
  return isGood
}

/** Checks the fields of virtual goods. Shows a message for the first one that isn't filled in correctly. */
export const handlePreInfo = (fields: ReserveField[]) => fields.every(isFilled)

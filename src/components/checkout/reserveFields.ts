import { ReserveType, type ReserveField } from '@/api/business'
import { L } from '@/utils/base'
import { checkEmail, checkIdentity, checkMobile, msg } from '@/utils/common'

const checks: Partial<Record<ReserveType, typeof checkEmail>> =
  { [ReserveType.Mobile]: checkMobile, [ReserveType.IdentityCard]: checkIdentity, [ReserveType.Email]: checkEmail }

const isFilled = ({ reserveName, reserveValue, isRequired, reserveType }: ReserveField): boolean => {
  const isNeeded = isRequired === 1
  if (!reserveValue && !isNeeded) return true
  const check = checks[reserveType]
  if (check) return check(reserveValue, reserveName)
  const isGood = Boolean(reserveValue) && (reserveType !== ReserveType.Number || !isNeeded || /\d/.test(reserveValue!))
  if (!isGood) msg((reserveValue ? L('请输入正确的') : L('请输入')) + reserveName)
  return isGood
}

/** Checks the fields of virtual goods. Shows a message for the first one that isn't filled in correctly. */
export const handlePreInfo = (fields: ReserveField[]) => fields.every(isFilled)

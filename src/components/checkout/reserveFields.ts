import { ReserveType, type ReserveField } from '@/api/business'
import { L } from '@/utils/base'
import { msg, valueKinds, type ValueKind } from '@/utils/common'

const kinds: Partial<Record<ReserveType, ValueKind>> =
  { [ReserveType.Mobile]: valueKinds.mobile, [ReserveType.IdentityCard]: valueKinds.identity, [ReserveType.Number]: valueKinds.number, [ReserveType.Email]: valueKinds.email }
export const kindOf = ({ reserveType }: ReserveField): ValueKind => kinds[reserveType] ?? valueKinds.text

const isFilled = (field: ReserveField): boolean => {
  const { reserveName, reserveValue, isRequired, reserveType } = field
  const isNeeded = isRequired === 1
  if (!reserveValue && !isNeeded) return true
  const { check } = kindOf(field)
  if (check) return check(reserveValue, reserveName)
  const isGood = Boolean(reserveValue) && (reserveType !== ReserveType.Number || !isNeeded || /\d/.test(reserveValue!))
  if (!isGood) msg((reserveValue ? L('请输入正确的') : L('请输入')) + reserveName)
  return isGood
}

/** Checks the fields of virtual goods. Shows a message for the first one that isn't filled in correctly. */
export const handlePreInfo = (fields: ReserveField[]) => fields.every(isFilled)

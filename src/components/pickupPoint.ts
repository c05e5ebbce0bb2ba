import { BusinessTimeType } from '@/api/seller'
import { formatAddressAll } from '@/utils/common'

/** Place where buyers pick up their goods. */
export interface PickupPoint {
  pointId?: number | string
  pointLogo?: string
  pointName?: string
  /** In kilometres. */
  distance?: number | string
  addressAll?: string
  detailAddress?: string
  businessTimeInfo?: { weeks?: string, timeList?: { startTime: string, endTime?: string }[] }[]
  businessTimeType?: BusinessTimeType
  businessTimeTypeValue?: string
  contactPhone?: string
  latitude?: number | string
  longitude?: number | string
}

export const addressOf = ({ addressAll = '', detailAddress }: PickupPoint) => formatAddressAll(addressAll) + (detailAddress || '')

/** Opening hours, with one text for each group of weekdays. */
export const hoursOf = ({ businessTimeInfo, businessTimeType, businessTimeTypeValue = '' }: PickupPoint) => {
  if (!businessTimeInfo || businessTimeType === BusinessTimeType.AllDay) return [businessTimeTypeValue]
  return businessTimeInfo.map(({ weeks = '', timeList = [] }) => {
    const times = timeList.map(({ startTime, endTime }) => endTime ? `${startTime}-${endTime}` : startTime)
    return `${weeks.replaceAll(',', ' ')} ${times.join()}`.trim()
  })
}

export const kilometreText = (distance: number | string) => {
  const kilometres = Number(distance)
  return kilometres < 1 ? `${(kilometres * 1000).toFixed(1)}m` : `${kilometres.toFixed(0)}km`
}

import type { ClosedInfo } from '@/api/business'
import { BusinessTimeType, type StoreDetail } from '@/api/seller'

type Carrier = ClosedInfo & Partial<Record<'o2oClosedInfo' | 'storeClosedInfo' | 'data', ClosedInfo> & Record<'storeGroupList' | 'storeInfoList', ClosedInfo[]>>

const flags = ['storeClosed', 'allowContinueWhenClosed', 'businessTimeType'] as const
const texts = ['businessTimeText', 'storeClosedMessage', 'errorScene'] as const
const fields = [...flags, ...texts, 'businessTimeTitle'] as const

const isCarrier = (record?: ClosedInfo) =>
  Boolean(record) && (flags.some((name) => record![name] !== undefined) || texts.some((name) => record![name]))

/** The objects in a response, or in a store's record, that may hold opening hours. The response or record itself comes first. */
export const placesIn = (record: object) => {
  const { o2oClosedInfo, storeClosedInfo, data, storeGroupList, storeInfoList } = record as Carrier
  return [record as ClosedInfo, o2oClosedInfo, storeClosedInfo, data, ...storeGroupList ?? [], ...storeInfoList ?? []]
}

/** Data about the store being closed, which a response holds in one of several places. */
export const closedInfoOf = (answer?: object): ClosedInfo => {
  const carrier = placesIn(answer ?? {}).find(isCarrier)
  return Object.fromEntries(fields.flatMap((name) => {
    const value = carrier?.[name]
    return value === undefined || value === null || value === '' ? [] : [[name, value]]
  }))
}

export const isClosed = ({ storeClosed }: ClosedInfo, store?: Pick<StoreDetail, 'close'>) => Boolean(storeClosed ?? store?.close)
export const takesOrders = ({ allowContinueWhenClosed }: ClosedInfo) => allowContinueWhenClosed !== false

const lines = (text: string, ends: RegExp) => text.split(ends).map((line) => line.trim()).filter(Boolean)

export const closedMessage = ({ storeClosedMessage }: ClosedInfo) => storeClosedMessage
  ? lines(storeClosedMessage.replaceAll('。', '。\n'), /\n/)
  : ['店铺已打烊，您的订单无法正常配送到，还请谅解。', '营业后会第一时间给您安排配送。']

const typeTexts = { [BusinessTimeType.AllDay]: '全天', [BusinessTimeType.Daily]: '每天', [BusinessTimeType.ByWeekday]: '每周' }

export const hoursTitle = ({ businessTimeTitle, businessTimeType }: ClosedInfo, store?: StoreDetail) =>
  businessTimeTitle || businessTimeType && typeTexts[businessTimeType] || store?.businessTimeTypeValue || '营业时间'

/** Opening hours, one line for each period. */
export const hoursOf = ({ businessTimeText }: ClosedInfo, store?: StoreDetail): string[] => {
  const told = lines(businessTimeText ?? '', /[\n；;]/)
  if (told.length) return told
  const { businessTimeInfo, deliveryTime, businessTimeTypeValue } = store ?? {}
  if (businessTimeInfo?.length) {
    return businessTimeInfo.flatMap(({ weeks, timeList = [] }) => {
      const times = timeList.map(({ startTime, endTime }) => endTime ? `${startTime}-${endTime}` : startTime).join('；')
      return times ? [weeks ? `${weeks}：${times}` : times] : []
    })
  }
  const other = deliveryTime || businessTimeTypeValue
  return other ? [other] : []
}

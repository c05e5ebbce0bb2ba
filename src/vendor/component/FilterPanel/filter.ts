import { AfterSaleState } from '@/api/afterSale'
import { DeliverFilter } from '@/api/business'
import type { ListFilter } from '@/api/sellerOrder'
import { format } from '@/utils/common'

/** Choices in the filter drawer; -1 means none. */
export interface FilterValues {
  memberName: string
  afsSn: string
  startTime: string
  endTime: string
  timeId: number
  state: AfterSaleState | -1
  deliverMethod: DeliverFilter | -1
}
export const emptyFilter = (): FilterValues => ({ memberName: '', afsSn: '', startTime: '', endTime: '', timeId: -1, state: -1, deliverMethod: -1 })

export interface Choice { id: number, label: string }
export type FilterType = 'order' | 'afs'
export type FilterSubType = 'refund' | 'return'

const day = 86_400_000
const [dayStart, dayEnd] = [' 00:00:00', ' 23:59:59']

export interface TimeChoice extends Choice { startTime?: string, endTime?: string }

/** Preset date ranges. Those of several days end yesterday. */
export const timeChoices = (now: number): TimeChoice[] => {
  const span = (id: number, label: string, first: number, last: number) => {
    const date = (days: number) => format(new Date(now - days * day), 'yyyy-MM-dd')
    return { id, label, startTime: date(first) + dayStart, endTime: date(last) + dayEnd }
  }
  return [{ id: -1, label: '全部' }, span(0, '今日', 0, 0), span(1, '昨日', 1, 1), span(2, '近7天', 7, 1), span(3, '近30天', 30, 1)]
}

const all: Choice = { id: -1, label: '全部' }
const ended: Choice[] = [{ id: AfterSaleState.Closed, label: '售后关闭' }, { id: AfterSaleState.Refunded, label: '退款成功' }]
/** States of refunds and returns that can be filtered by. */
export const stateChoices: Record<FilterSubType, Choice[]> = {
  refund: [
    all, { id: AfterSaleState.RefundRequested, label: '待商家审核' }, { id: AfterSaleState.InReview, label: '待平台处理' }, ...ended,
  ],
  return: [
    all, { id: AfterSaleState.ReturnRequested, label: '待商家审核' }, { id: AfterSaleState.ToSendBack, label: '待买家发货' },
    { id: AfterSaleState.GoodsSentBack, label: '待商家收货' }, { id: AfterSaleState.GoodsReceived, label: '待平台处理' }, ...ended,
  ],
}
export const deliverChoices: Choice[] = [
  { id: DeliverFilter.Express, label: '快递发货' }, { id: DeliverFilter.Pickup, label: '到店自提' },
  { id: DeliverFilter.SameCity, label: '同城配送' }, { id: DeliverFilter.Service, label: '到店服务' },
]

const times = ({ timeId, startTime, endTime }: FilterValues, choices: TimeChoice[]): ListFilter => {
  const chosen = choices.find(({ id }) => id === timeId)
  if (chosen?.startTime) return { startTime: chosen.startTime, endTime: chosen.endTime }
  return startTime && endTime ? { startTime: startTime + dayStart, endTime: endTime + dayEnd } : {}
}

/** Request parameters for the filtered lists. */
export const listFilter = (values: FilterValues, type: FilterType, choices: TimeChoice[]): ListFilter => {
  const { memberName, afsSn, state, deliverMethod } = values
  return {
    ...memberName && { memberName },
    ...times(values, choices),
    ...type === 'afs' && afsSn && { afsSn },
    ...type === 'afs' && state !== -1 && { state },
    ...type === 'order' && deliverMethod !== -1 && { deliverMethod },
  }
}

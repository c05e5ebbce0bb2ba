import { AfterSaleState, type AfterSale } from '@/api/afterSale'
import { L } from '@/utils/base'

interface ProgressStep {
  /** Month and day, such as "05-17". */
  day: string
  /** Hours and minutes, such as "09:30". */
  time: string
  createTime: string
  content: string
  notes: string[]
  pictures: string[]
}

const joined = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' ')

/** The buyer's entries in the refund form, one text per field. */
const applicationNotes = ({ returnMoneyAmount, returnNum, applyReasonContent, afsDescription }: AfterSale) => [
  returnMoneyAmount && `${L('退款金额：')}${returnMoneyAmount}`,
  returnNum && `${L('申请件数：')}${returnNum}`,
  returnNum && applyReasonContent && `${L('退款原因')}：${applyReasonContent}`,
  afsDescription && `${L('问题描述：')}${afsDescription}`,
]

/** Steps of a refund or return, newest first. The newest step also has the mall's comment, the oldest one the buyer's application. */
export const progress = (record: AfterSale): ProgressStep[] => {
  const parcel = joined(record.buyerExpressName, record.buyerExpressNumber)
  const store = joined(record.storeContactName, record.storeTelphone, record.storeAreaInfo, record.storeAddress)
  const log = [...record.returnLogList ?? []].reverse()
  return log.map(({ state, content, createTime }, index) => {
    const isOldest = index === log.length - 1
    const notes = [
      state === AfterSaleState.GoodsSentBack && parcel && `${L('回寄快递单号：')}\n${parcel}`,
      state === AfterSaleState.ToSendBack && `${L('退货地址：')}\n${store}`,
      !index && record.platformRemark && `${L('平台审核备注：')}${record.platformRemark}`,
      ...isOldest ? applicationNotes(record) : [],
    ]
    return {
      day: createTime.slice(5, 10),
      time: createTime.slice(11, 16),
      createTime,
      content,
      notes: notes.filter((note): note is string => Boolean(note)),
      pictures: isOldest ? record.applyImageList ?? [] : [],
    }
  })
}

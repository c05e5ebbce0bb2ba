import { checkSpace, checkTel, isReceiverName } from '@/utils/common'

export interface Receiver { memberName: string, telMobile: string, addressAll: string, detailAddress: string }

/** Error message for the first invalid field; empty when `checkTel` has shown its own, undefined when all are valid. */
export const complaintOf = ({ memberName, telMobile, addressAll, detailAddress }: Receiver): string | undefined => {
  if (checkSpace(memberName)) return '请填写收货人姓名'
  if (!isReceiverName(memberName)) return '收货人姓名为2~25个字'
  if (!checkTel(telMobile)) return ''
  if (!addressAll) return '请选择所在地区'
  if (checkSpace(detailAddress)) return '请填写详细地址'
  if (detailAddress.length < 5) return '详细地址至少填写5个字'
  return undefined
}

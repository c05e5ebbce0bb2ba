import { checkSpace, checkTel } from '@/utils/common'

/** Whom a prize is sent to. */
export interface Receiver { memberName: string, telMobile: string, addressAll: string, detailAddress: string }

/** What is still wrong with it; the phone check tells its own complaint. */
export const complaintOf = ({ memberName, telMobile, addressAll, detailAddress }: Receiver): string | undefined => {
  if (checkSpace(memberName)) return '请填写收货人姓名'
  if (memberName.trim().length < 2) return '收货人姓名为2~25个字'
  if (!checkTel(telMobile)) return ''
  if (!addressAll) return '请选择所在地区'
  if (checkSpace(detailAddress)) return '请填写详细地址'
  if (detailAddress.length < 5) return '详细地址至少填写5个字'
  return undefined
}

const groups = {
  memberName: ['收货人', '收件人', '联系人'],
  telMobile: ['手机号码', '联系电话', '手机号', '电话'],
  regionAddress: ['所在地区', '所在区域'],
  detailAddress: ['详细地址', '收货地址', '收件地址'],
}
export type LabelledFields = Record<keyof typeof groups, string>

const anyLabel = Object.values(groups).flat().join('|')

/** Text after one of the labels, up to the next label. */
const valueOf = (text: string, labels: string[]) => {
  const [, value = ''] = new RegExp(`(?:^|[\\n,，;；])\\s*(?:${labels.join('|')})\\s*[:：]\\s*([^]*?)(?=$|\\s*[\\n,，;；]\\s*(?:${anyLabel})\\s*[:：])`).exec(text) ?? []
  return value.split(/[;；]/, 1)[0]!.trim()
}

/** The fields of a text such as "收货人：张三，手机号：…"; empty where there is no label. */
export const readLabels = (text: string): LabelledFields => ({
  memberName: valueOf(text, groups.memberName),
  telMobile: valueOf(text, groups.telMobile).replace(/[\s-]/g, ''),
  regionAddress: valueOf(text, groups.regionAddress),
  detailAddress: valueOf(text, groups.detailAddress),
})

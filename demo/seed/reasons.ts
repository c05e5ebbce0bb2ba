import { ReasonType } from '@/api/codes/system'

/** Reasons that buyers and sellers can choose, by `ReasonType`. */
export const reasons: Record<string, string[]> = {
  [ReasonType.CancelOrder]: ['不想买了', '信息填写错误，重新拍', '商品降价了', '支付遇到问题', '其他原因'],
  [ReasonType.RefundNotReceived]: ['拍错、多拍、不喜欢', '缺货', '协商一致退款', '未按约定时间发货', '其他'],
  [ReasonType.RefundReceived]: ['七天无理由', '商品与描述不符', '质量问题', '少件、漏发', '包装破损', '其他'],
  [ReasonType.Return]: ['尺码不合适', '颜色、款式拍错', '质量问题', '收到商品破损', '其他'],
  // A seller cancels an order.
  108: ['商品缺货', '无法送达该地区', '买家要求取消', '其他原因'],
}

/** Reasons of a type, in the format that the app expects. */
export const reasonRows = (type: string) => (reasons[type] ?? []).map((content, index) => ({ reasonId: Number(type) * 100 + index, content }))

import { ReserveType } from '@/api/business'

/** The kinds of information that buyers can be asked for. */
export const reserveTypes = [
  { title: '手机号', value: ReserveType.Mobile },
  { title: '身份证号', value: ReserveType.IdentityCard },
  { title: '数字格式', value: ReserveType.Number },
  { title: '文本格式', value: ReserveType.Text },
  { title: '邮箱格式', value: ReserveType.Email },
]

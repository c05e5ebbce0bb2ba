import { ShopType } from '@/api/goods'
import type { DictEntry } from '@/api/storeEntry'
import { L } from '@/utils/base'
import { checkTel, valueKinds } from '@/utils/common'
import type { FieldItem } from '@/vendor/component/AddGoodsItem/fields'
import type { Draft } from './drafts'

const required = { require: true }

export const shopRows = (draft: Draft, types: DictEntry[], { isCompany, isEdit }: { isCompany: boolean, isEdit: boolean }): FieldItem[] => [
  {
    ...required, type: 'radio_picker', key: 'shopType', label: L('店铺类型'), value: String(draft.shopType ?? types[0]?.dictKey ?? ''),
    data: types.map(({ dictKey, dictValue }) => ({ value: String(dictKey), label: dictValue })),
    // The type can't be changed when a refused application is corrected.
    disabled: isEdit,
  },
  ...isCompany ? [{ ...required, type: 'input', key: 'companyName', label: L('公司名称'), value: draft.companyName ?? '', ...valueKinds.company.input } as const] : [],
  {
    ...required, type: 'area_info', key: 'areaInfo', label: L('所在地'), value: draft.areaInfo ?? '',
    addressData: draft.areaInfo ? [draft.companyProvinceCode, draft.companyCityCode, draft.companyAreaCode].map((code) => ({ code: String(code), name: '' })) : [],
  },
  {
    ...required, type: 'location', key: 'companyAddress', label: L('详细地址'), value: draft.companyAddress ?? '',
    ...draft.latitude && draft.longitude && { location_info: { addressName: draft.companyAddress ?? '', latitude: draft.latitude, longitude: draft.longitude } },
  },
  { ...required, type: 'input', key: 'contactName', label: L('联系人姓名'), value: draft.contactName ?? '', ...valueKinds.person.input },
  { ...required, type: 'input', key: 'contactPhone', label: L('联系人电话'), value: draft.contactPhone ?? '', ...valueKinds.phone.input },
]

/** Form rows about the store's business. The mall provides the years and the categories. */
export const businessRows = (draft: Draft, years: number[], tree: object[]): FieldItem[] => [
  { ...required, type: 'input', key: 'storeName', label: L('店铺名称'), value: draft.storeName ?? '', maxlength: 10 },
  {
    ...required, type: 'popup_radio', popupType: 'store_level', key: 'storeGradeId', label: L('店铺等级'), value: draft.storeGradeId ?? '',
    ...draft.storeGradeId && { info: { gradeId: draft.storeGradeId, gradeName: draft.storeGradeName ?? '' } },
  },
  {
    ...required, type: 'radio_picker', key: 'applyYear', label: L('开店时长'), value: String(draft.applyYear ?? ''),
    data: years.map((year) => ({ value: String(year), label: `${year}${L('年')}` })),
  },
  {
    ...required, type: 'tree_operate', key: 'goodsCategoryIds', label: L('经营类型'), value: draft.goodsCategoryIds ?? [],
    tree_list: tree, diy_key: 'categoryId', diy_name: 'categoryName', tree_checked_ids: draft.goodsCategoryKeys ?? [],
  },
]

const asks: Partial<Record<FieldItem['type'], string>> = { input: '请输入', location: '请定位' }
const askFor = ({ key, type }: FieldItem) => L(key === 'applyYear' ? '请输入' : asks[type] ?? '请选择')
const isEmpty = (value: unknown) => Array.isArray(value) ? !value.length : !String(value ?? '').trim()

/** Error message for the first row that is empty or invalid. */
export const faultOf = (rows: FieldItem[]): string | undefined => {
  for (const row of rows) {
    // A same-city store must be found on the map.
    const lacksPlace = row.type === 'location' && isSameCity(rows) && !row.location_info
    if (isEmpty('value' in row ? row.value : '') || lacksPlace) return askFor(row) + row.label
    if (row.key === 'contactPhone' && !checkTel(String('value' in row ? row.value : ''))) return L('请输入正确的') + row.label
  }
  return undefined
}

const isSameCity = (rows: FieldItem[]) => rows.some((row) => row.key === 'shopType' && row.type === 'radio_picker' && row.value === String(ShopType.SameCity))

/** Converts the form rows to fields of the draft. */
export const answersOf = (rows: FieldItem[]): Draft => Object.assign({}, ...rows.map((row): Draft => {
  switch (row.type) {
    case 'area_info': {
      const [companyProvinceCode = '', companyCityCode = '', companyAreaCode = ''] = row.addressData.map(({ code }) => String(code))
      return { areaInfo: row.value, companyProvinceCode, companyCityCode, companyAreaCode }
    }
    case 'location': {
      // Only same-city stores have coordinates. For all others, `undefined` removes those of an earlier choice from the draft.
      const { latitude, longitude } = isSameCity(rows) && row.location_info || {}
      return { companyAddress: row.value, latitude, longitude }
    }
    case 'popup_radio': return { storeGradeId: row.value, storeGradeName: row.info?.gradeName }
    case 'tree_operate': return { goodsCategoryIds: row.value, goodsCategoryKeys: row.tree_checked_ids }
    default: return { [row.key]: 'value' in row ? row.value : undefined }
  }
}))

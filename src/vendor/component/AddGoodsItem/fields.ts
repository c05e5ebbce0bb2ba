import type { GoodsCategory } from '@/api/sellerGoods'
import type { StoreGrade } from '@/api/sellerStore'
import type { RegionStep } from '@/components/selectAddress.vue'
import type { UploadedFile, ValueKind } from '@/utils/common'
import type { OperationInputs, OperationOption } from '../RadioOperationModal/summary'
import type { SelectEntry } from '../SelectModal/choosing'

/** Fields that all rows of a seller's form have in common. */
interface Row {
  key: string
  label: string
  /** Shows an asterisk at the label. The page itself checks that the row is filled in. */
  require?: boolean
  hidden?: boolean
  disabled?: boolean
  /** Changes of this row emit `callBack`. */
  callback?: boolean
  placeholder?: string
  /** Note below the row. */
  desc?: string
}

export interface TextField extends Row {
  type: 'input' | 'inputpassword' | 'textarea'
  value: string
  maxlength?: number
  inputmode?: ValueKind['input']['inputmode']
  showCount?: boolean
}

/** `inputnum` is a whole number, `inputdigit` has `precision` decimals. Both are kept within `min` and `max`. */
export interface NumberField extends Row {
  type: 'inputnum' | 'inputdigit'
  value: string
  min?: number
  max?: number
  precision?: number
}

interface Chosen extends Row {
  /** Ids of the chosen entries, joined by ",". */
  value: string
  /** Names of the chosen entries, joined by ",". */
  showValue: string
  okText?: string
  hide_two_line?: boolean
}

/** Chooses one or several entries of a list; with `radio_mode` "button", of a list with two levels. */
export interface SelectField extends Chosen {
  type: 'select' | 'tree_select'
  /** Undefined while the list is loading. */
  data?: SelectEntry[]
  mode?: 'single' | 'multiple'
  radio_mode?: 'normal' | 'button'
  /** `sel_key`: name of the field with an entry's id, by default `value`. `sel_name`: name of the field with its text, by default `title`. */
  sel_key?: string
  sel_name?: string
}

/** Chooses one option of a list. Options may contain input fields, whose values are kept in `data_info`. */
export interface OperationField extends Chosen {
  type: 'radio_operation'
  data: OperationOption[]
  data_info: OperationInputs
}

interface Label { innerLabelId: number | string, innerLabelName: string, children?: Label[] }
export interface CheckGroupField extends Row {
  type: 'checkbox_group'
  value: (number | string)[]
  showValue: string
  data: Label[]
}

export interface RadioField extends Row {
  type: 'radio' | 'radio_picker'
  value: string
  data: { value: string, label: string }[]
}

export interface SwitchField extends Row { type: 'switch', value: boolean }

/** The chosen category and its parents, from the top level down. */
export interface CategoryField extends Row { type: 'category_select', value: Pick<GoodsCategory, 'categoryId' | 'categoryName'>[] }

export interface AreaField extends Row { type: 'area_info', value: string, addressData: RegionStep[] }

export interface PlaceField extends Row {
  type: 'location'
  value: string
  location_info?: { addressName: string, latitude: number | string, longitude: number | string }
}

export interface GradeField extends Row { type: 'popup_radio', popupType: 'store_level', value: number | string, info?: StoreGrade }

export interface TreeField extends Row {
  type: 'tree_operate'
  /** Paths of the ticked nodes on the third level, such as "1-12-105". */
  value: string[]
  tree_list: object[]
  diy_key: string
  diy_name: string
  /** All ticked nodes, whatever their level. */
  tree_checked_ids: (number | string)[]
}

/** Row that is edited on a page of its own. */
export interface PageField extends Row {
  type: 'goods_spec' | 'add_reserve_info' | 'fuwenben'
  value: unknown
}
export interface ChildListField extends Row { type: 'select_child_list', value: string, showValue: string, data: SelectField[] }

export interface UploadField extends Row {
  type: 'upload_image' | 'upload_video'
  value: UploadedFile[]
  /** Allowed file extensions, such as ".png". */
  extension?: string[]
  accept?: string[]
  /** Maximum number of files. */
  num?: number
}

/** A read-only row. If `show_more` is set, a tap opens the freight by region. */
export interface ShownField extends Row {
  type: 'show_text'
  content: string
  show_more?: { cityList: { cityName: string }[], description: string }[]
}

export type FieldItem =
  | TextField | NumberField | SelectField | OperationField | CheckGroupField | RadioField | SwitchField | CategoryField | AreaField
  | PlaceField | GradeField | TreeField | PageField | ChildListField | UploadField | ShownField

import type { GoodsCategory } from '@/api/sellerGoods'
import type { StoreGrade } from '@/api/sellerStore'
import type { RegionStep } from '@/components/selectAddress.vue'
import type { UploadedFile } from '@/utils/common'
import type { OperationInputs, OperationOption } from '../RadioOperationModal/summary'
import type { SelectEntry } from '../SelectModal/choosing'

/** What every row of a seller's form may say. */
interface Row {
  key: string
  label: string
  /** Marks the label; whether it is filled in is the page's to check. */
  require?: boolean
  hidden?: boolean
  disabled?: boolean
  /** Its changes are reported with `callBack`. */
  callback?: boolean
  placeholder?: string
  /** A note under the row. */
  desc?: string
}

export interface TextField extends Row {
  type: 'input' | 'inputpassword' | 'textarea'
  value: string
  maxlength?: number
  showCount?: boolean
}

/** `inputnum` keeps what is typed within its bounds, `inputdigit` gives it its decimals as well. */
export interface NumberField extends Row {
  type: 'inputnum' | 'inputdigit'
  value: string
  min?: number
  max?: number
  precision?: number
  maxlength?: number
}

interface Chosen extends Row {
  /** Ids joined by ",". */
  value: string
  /** Their names, likewise. */
  showValue: string
  okText?: string
  hide_two_line?: boolean
}

/** One or several of a list; with `radio_mode` "button" of two levels. */
export interface SelectField extends Chosen {
  type: 'select' | 'tree_select'
  /** Nothing while it is on its way. */
  data?: SelectEntry[]
  mode?: 'single' | 'multiple'
  radio_mode?: 'normal' | 'button'
  /** Where the entries have their ids and names, when not in `value` and `title`. */
  sel_key?: string
  sel_name?: string
}

/** One of a list whose options may have fields of their own: `data_info` holds them. */
export interface OperationField extends Chosen {
  type: 'radio_operation'
  data: OperationOption[]
  data_info: OperationInputs
}

export interface Label { innerLabelId: number | string, innerLabelName: string, children?: Label[] }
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

/** The chosen category with those above it. */
export interface CategoryField extends Row { type: 'category_select', value: Pick<GoodsCategory, 'categoryId' | 'categoryName'>[] }

export interface AreaField extends Row { type: 'area_info', value: string, addressData: RegionStep[] }

export interface PlaceField extends Row {
  type: 'location'
  value: string
  location_info?: { addressName: string, latitude: number | string, longitude: number | string }
}

export interface GradeField extends Row { type: 'popup_radio', popupType: 'store_level', value: number | string, info?: StoreGrade }

export type TreeKey = number | string
export interface TreeField extends Row {
  type: 'tree_operate'
  /** The paths of the ticked nodes of the third level, such as "1-12-105". */
  value: string[]
  tree_list: object[]
  diy_key: string
  diy_name: string
  /** All ticked nodes, whatever their level. */
  tree_checked_ids: TreeKey[]
}

/** Edited on a page of its own, which hands its result to the form's page. */
export interface PageField extends Row {
  type: 'goods_spec' | 'add_reserve_info' | 'fuwenben'
  value: unknown
}
export interface ChildListField extends Row { type: 'select_child_list', value: string, showValue: string, data: SelectField[] }

export interface UploadField extends Row {
  type: 'upload_image' | 'upload_video'
  value: UploadedFile[]
  /** Endings of files that may be taken, such as ".png". */
  extension?: string[]
  accept?: string[]
  /** The most files. */
  num?: number
}

/** Only to be read; what it costs where opens on a tap. */
export interface ShownField extends Row {
  type: 'show_text'
  content: string
  show_more?: { cityList: { cityName: string }[], description: string }[]
}

export type FieldItem =
  | TextField | NumberField | SelectField | OperationField | CheckGroupField | RadioField | SwitchField | CategoryField | AreaField
  | PlaceField | GradeField | TreeField | PageField | ChildListField | UploadField | ShownField

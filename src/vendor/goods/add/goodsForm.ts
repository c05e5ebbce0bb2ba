import { reactive } from 'vue'
import { EffectivePeriod, EffectiveType, GoodsKind } from '@/api/goods'
import type {
  CategoryField, ChildListField, FieldItem, NumberField, OperationField, PageField, RadioField, SelectField, ShownField, SwitchField, TextField, UploadField,
} from '../../component/AddGoodsItem/fields'
import { productKeys, productRows } from '../productColumns'

type Settings<Field> = Omit<Partial<Field>, 'type' | 'key' | 'label'>

const yesOrNo = [{ value: '1', label: '是' }, { value: '0', label: '否' }]

const select = (key: string, label: string, sel_key: string, sel_name: string, more: Settings<SelectField> = {}): SelectField =>
  ({ type: 'select', key, label, value: '', showValue: '', sel_key, sel_name, ...more })
const radio = (key: string, label: string, value: string, data: RadioField['data'], more: Settings<RadioField> = {}): RadioField =>
  ({ type: 'radio', key, label, value, data, ...more })
const text = (type: TextField['type'], key: string, label: string, more: Settings<TextField> = {}): TextField =>
  ({ type, key, label, value: '', ...more })
const number = (key: string, label: string, min: number, max: number, precision: number, more: Settings<NumberField> = {}): NumberField =>
  ({ type: 'inputdigit', key, label, value: '', min, max, precision, ...more })
const operation = (key: string, label: string, data: OperationField['data'], data_info: OperationField['data_info'] = {}): OperationField =>
  ({ type: 'radio_operation', key, label, require: true, placeholder: `请设置${label}`, value: '', showValue: '', data, data_info })
const page = (type: PageField['type'], key: string, label: string, value: unknown, more: Settings<PageField> = {}): PageField =>
  ({ type, key, label, value, ...more })

/** A row for pictures of the goods, or of one value of its specs. */
export const pictures = (key: string, label: string, value: UploadField['value'] = []): UploadField => ({
  type: 'upload_image',
  key,
  label,
  require: true,
  value,
  extension: ['.gif', '.jpeg', '.png', '.jpg', '.bmp', '.tif'],
  num: 6,
  desc: '建议尺寸800px*800px的方形图片,最大限制20M,在保证图片质量的情况下图片越小加载效果越好,最多可上传6张',
})

/** All rows of the goods form by their keys, with the values for new goods. */
export const createForm = () => reactive({
  categoryName: { type: 'category_select', key: 'categoryName', label: '商品分类', require: true, value: [] } as CategoryField,
  isVirtualGoods: radio('isVirtualGoods', '商品类型', String(GoodsKind.Physical), [
    { value: String(GoodsKind.Physical), label: '实物商品' }, { value: String(GoodsKind.Virtual), label: '虚拟商品' },
  ], { require: true }),
  goodsName: text('textarea', 'goodsName', '商品名称', { require: true, maxlength: 50, showCount: true }),
  goodsBrief: text('textarea', 'goodsBrief', '商品广告语', { maxlength: 50, showCount: true }),
  brandId: select('brandId', '品牌', 'brandId', 'brandName', { data: [] }),

  /** Attributes of the chosen category; undefined without a category, or if it has no attributes. */
  attributes: undefined as ChildListField | undefined,
  groupId: select('groupId', '自定义属性分组', 'groupId', 'groupName', { placeholder: '请选择属性分组', callback: true }),
  /** Parameters of the group chosen above. */
  parameters: [] as SelectField[],

  freightType: radio('freightType', '运费', 'fixed', [{ value: 'fixed', label: '固定运费' }, { value: 'template', label: '运费模板' }], { require: true, callback: true }),
  freightFee: number('freightFee', '固定运费', 0, 999999.99, 2, { require: true, placeholder: '请输入运费金额，单位:元' }),
  freightId: select('freightId', '运费模板', 'freightTemplateId', 'templateName', { require: true, desc: '商品运费计算模板，如果没有该类型模板，请先去维护运费模板' }),
  /** The supplier's freight, shown instead of the three rows above. */
  goods_freight: undefined as ShownField | undefined,

  isVatInvoice: radio('isVatInvoice', '是否开专票', '0', [{ value: '0', label: '否' }, { value: '1', label: '是' }]),

  innerLabelId: select('innerLabelId', '店铺分类', 'innerLabelId', 'innerLabelName', { mode: 'multiple', radio_mode: 'button' }),
  labelId: select('labelId', '商品标签', 'labelId', 'labelName', { mode: 'multiple' }),
  virtualSales: { ...number('virtualSales', '虚拟销量', 0, 999999999, 0, { desc: '0~999999999之间的整数，默认为0' }), type: 'inputnum' } as NumberField,
  sellNow: radio('sellNow', '发布状态', 'true', [{ value: 'true', label: '立即售卖' }, { value: 'false', label: '放入仓库' }]),
  storeIsRecommend: radio('storeIsRecommend', '商品推荐', '1', yesOrNo),
  isNeedVerify: radio('isNeedVerify', '是否需核销', '1', yesOrNo),
  effectiveType: operation('effectiveType', '生效时间', [
    { value: String(EffectiveType.Payment), label: '付款完成之后立即生效' },
    { value: String(EffectiveType.NextDay), label: '付款完成后次日生效' },
    {
      value: String(EffectiveType.Later),
      type: 'input_number',
      label: [{ val: '付款完成后' }, { key: 'effectiveHour', min: 0, max: 9999999, tip: '请输入生效时间小时数' }, { val: '小时后生效' }],
    },
  ], { effectiveHour: '' }),
  effectivePeriod: operation('effectivePeriod', '有效期', [
    { value: String(EffectivePeriod.Unlimited), label: '生效后长期有效' },
    { value: String(EffectivePeriod.FirstDay), label: '生效当天有效' },
    {
      value: String(EffectivePeriod.Days),
      type: 'input_number',
      label: [{ val: '生效后' }, { key: 'effectiveDay', min: 1, max: 9999999, tip: '请输入有效期天数' }, { val: '天内有效' }],
    },
    {
      value: String(EffectivePeriod.Dates),
      type: 'range_picker',
      label: [{ val: '固定有效时长' }, { key: 'effectiveStartTime', key1: 'effectiveEndTime', tip1: '请选择开始时间', tip2: '请选择结束时间', placeholder1: '开始时间', placeholder2: '结束时间' }],
    },
  ], { effectiveDay: '', effectiveStartTime: '', effectiveEndTime: '' }),
  isAutoRefund: radio('isAutoRefund', '失效后自动退款', '1', yesOrNo),
  afterSaleService: operation('afterSaleService', '售后服务', [{ value: '0', label: '不支持买家申请退款' }, { value: '1', label: '支持买家申请退款' }]),
  reserveInfoList: page('add_reserve_info', 'reserveInfoList', '用户预留信息', [], { placeholder: '去设置' }),

  specState: { type: 'switch', key: 'specState', label: '开启多规格', value: false } as SwitchField,
  specValue: page('goods_spec', 'specValue', '商品规格', undefined, { require: true, placeholder: '去设置' }),
  ...productRows(),

  image: pictures('image', '商品图片'),
  /** Rows to upload pictures for the values of one spec, such as a row for "red" and a row for "blue". */
  specImages: [] as UploadField[],
  video: {
    type: 'upload_video', key: 'video', label: '商品视频', value: [], extension: ['.mp4'], num: 1, desc: '最大限制20M,支持mp4格式,推荐时长不低于6s,不超过90s',
  } as UploadField,

  relatedTemplateIdTop: select('relatedTemplateIdTop', '顶部关联版式', 'templateId', 'templateName', { placeholder: '请选择' }),
  relatedTemplateIdBottom: select('relatedTemplateIdBottom', '底部关联版式', 'templateId', 'templateName', { placeholder: '请选择' }),
  goodsDetails: page('fuwenben', 'goodsDetails', '商品详情', '', { placeholder: '请添加' }),
})

export type GoodsForm = ReturnType<typeof createForm>

export const isVirtualGoods = (form: GoodsForm) => form.isVirtualGoods.value === String(GoodsKind.Virtual)

/** Sections of the form, with only the rows that apply to the goods. */
export const sectionsOf = (form: GoodsForm, isSameCity: boolean) => {
  const isVirtual = isVirtualGoods(form)
  const isService = isVirtual && isSameCity
  const hasSpecs = form.specState.value
  const rows = (...keys: (FieldItem | undefined | false)[]) => keys.filter((row): row is FieldItem => Boolean(row))
  return {
    base_data: rows(form.categoryName, form.isVirtualGoods, form.goodsName, form.goodsBrief, form.brandId),
    attr_data: rows(form.attributes),
    custom_data: rows(form.groupId, ...form.parameters),
    logistics_data: isVirtual
      ? []
      : form.goods_freight
        ? [form.goods_freight]
        : rows(form.freightType, form.freightType.value === 'fixed' ? form.freightFee : form.freightId),
    invoice_data: rows(form.isVatInvoice),
    extra_data: rows(
      form.innerLabelId, form.labelId, form.virtualSales, form.sellNow, form.storeIsRecommend,
      isService && form.isNeedVerify,
      ...isService && form.isNeedVerify.value === '1' ? [form.effectiveType, form.effectivePeriod, form.isAutoRefund] : [],
      isVirtual && form.afterSaleService,
      isVirtual && form.reserveInfoList,
    ),
    good_data: rows(form.specState, ...hasSpecs ? [form.specValue] : productKeys.map((key) => form[key])),
    // Without specs, the goods' own pictures show, even if a spec had pictures before.
    image_data: hasSpecs && form.specImages.length ? form.specImages : rows(form.image),
    video_data: rows(form.video),
    inform_data: rows(form.relatedTemplateIdTop, form.relatedTemplateIdBottom, form.goodsDetails),
  }
}

import { EffectivePeriod, EffectiveType, type Id } from '@/api/goods'
import type { GoodsSaveBody, GoodsVerifyBody, SavedSpecValue } from '@/api/sellerGoods'
import { L } from '@/utils/base'
import type { FieldItem, SelectField } from '../../component/AddGoodsItem/fields'
import { faultOfRows } from '../skuRows'
import type { ReserveField, SpecDraft } from '../drafts'
import { productKeys, type ProductKey } from '../productColumns'
import { isVirtualGoods, sectionsOf, type GoodsForm } from './goodsForm'

/** Thrown with an error message when the goods can't be published yet. */
export class Fault extends Error {}
const refuse = (text: string): never => {
  throw new Fault(text)
}

const isEmpty = (row: FieldItem) => 'value' in row && (Array.isArray(row.value) ? !row.value.length : row.value === '' || row.value == null)

const checkFilled = (rows: FieldItem[]) => {
  const missing = rows.find((row) => row.require && isEmpty(row))
  if (missing) refuse(L(missing.label) + L('不能为空'))
}

/** Pairs of id and name, one for each chosen entry. */
const pairsOf = ({ value, showValue }: SelectField) => {
  const names = showValue.split(',')
  return value ? value.split(',').map((id, index) => [id, names[index] ?? ''] as const) : []
}

const attributeAndParameter = ({ attributes, groupId, parameters }: GoodsForm): GoodsSaveBody['attributeAndParameter'] => ({
  attributeList: (attributes?.data ?? []).filter(({ value }) => value).map(({ key, label, value, showValue }) =>
    ({ attributeId: key.replace('attributeId', ''), attributeName: label, attributeValue: showValue, attributeValueId: value })),
  parameterGroup: !groupId.value ? {} : {
    groupId: groupId.value,
    groupName: groupId.showValue,
    parameterList: parameters.filter(({ value }) => value).map(({ key, label, value }) =>
      ({ parameterId: key.replace('parameterId', ''), parameterName: label, parameterValue: value })),
  },
})

const freightOf = ({ goods_freight, freightType, freightFee, freightId }: GoodsForm) => {
  if (goods_freight) return {}
  return freightType.value === 'fixed' ? { freightFee: freightFee.value } : { freightId: freightId.value }
}

const verifyKeys = ['isNeedVerify', 'effectiveType', 'effectivePeriod', 'isAutoRefund'] as const

/** Fields that are sent as entered, whatever the goods are. */
const plainKeys = [
  'isVirtualGoods', 'goodsName', 'goodsBrief', 'brandId', 'isVatInvoice', 'virtualSales', 'sellNow', 'storeIsRecommend', 'relatedTemplateIdTop', 'relatedTemplateIdBottom',
] as const
const valuesOf = <Key extends typeof plainKeys[number] | typeof verifyKeys[number] | ProductKey>(form: GoodsForm, keys: readonly Key[]) =>
  Object.fromEntries(keys.map((key) => [key, form[key].value])) as Record<Key, string>

/** Rules for redeeming a service. Settings that the form hides are null. */
const verifyInfoOf = (form: GoodsForm, shown: FieldItem[]): GoodsVerifyBody => {
  const shownValue = (key: typeof verifyKeys[number]) => shown.includes(form[key]) ? form[key].value : null
  const [effectiveType, effectivePeriod] = [shownValue('effectiveType'), shownValue('effectivePeriod')]
  const { effectiveDay, effectiveStartTime, effectiveEndTime } = form.effectivePeriod.data_info
  const hasDates = Number(effectivePeriod) === EffectivePeriod.Dates
  return {
    afterSaleService: form.afterSaleService.value,
    isNeedVerify: shownValue('isNeedVerify'),
    effectiveType,
    effectiveHour: Number(effectiveType) === EffectiveType.Later ? form.effectiveType.data_info.effectiveHour! : null,
    effectivePeriod,
    effectiveDay: Number(effectivePeriod) === EffectivePeriod.Days ? effectiveDay! : null,
    effectiveStartTime: hasDates ? `${effectiveStartTime} 00:00:00` : null,
    effectiveEndTime: hasDates ? `${effectiveEndTime} 23:59:59` : null,
    isAutoRefund: shownValue('isAutoRefund'),
  }
}

const specsOf = (form: GoodsForm): Pick<GoodsSaveBody, 'productList' | 'specInfoList'> => {
  const { specList = [], productList = [] } = (form.specValue.value ?? {}) as Partial<SpecDraft>
  if (!productList.length) refuse(L('请设置商品规格数据'))
  const fault = faultOfRows(productList, specList)
  if (fault) refuse(fault)

  const imagesOf = (id: Id, name: string) => {
    const images = form.specImages.find(({ key }) => key === `image_${id}`)?.value ?? []
    if (!images.length) refuse(`${L('请上传【')}${name}${L('】规格的商品图片')}`)
    return images.map(({ path }, index) => ({ image: path, isMain: index ? 0 : 1 }))
  }
  const specInfoList = specList.map(({ specId, specName, selectValue, setImg }) => ({
    specId,
    specName,
    isMainSpec: setImg ? 1 as const : 2 as const,
    specValueList: selectValue.map(({ specValueId, specValue }): SavedSpecValue =>
      ({ specValueId, specValue, ...setImg && { imageList: imagesOf(specValueId, specValue) } })),
  }))
  // In `productList`, the server expects pictures only for the values of the last spec.
  const last = specInfoList.filter(({ specValueList }) => specValueList.length).at(-1)?.specValueList ?? []
  return {
    specInfoList,
    productList: productList.map((row) => ({
      ...row,
      specInfoList: row.specInfoList.map((value) => last.find(({ specValueId }) => specValueId === value.specValueId) ?? value),
    })),
  }
}

/** Request body for a completed form. Throws a `Fault` if something is missing or invalid. */
export const saveBody = (form: GoodsForm, isSameCity: boolean, goodsId?: string): GoodsSaveBody => {
  const sections = sectionsOf(form, isSameCity)
  const isVirtual = isVirtualGoods(form)
  if (form.categoryName.value.length < 3) refuse(L('请选择商品的三级分类'))
  checkFilled(sections.base_data)
  checkFilled(sections.logistics_data)
  checkFilled(sections.extra_data)

  const hasSpecs = form.specState.value
  if (!hasSpecs) checkFilled(sections.good_data)
  const product = hasSpecs ? specsOf(form) : { productList: [], specInfoList: [], ...valuesOf(form, productKeys) }
  const hasOwnImages = sections.image_data.includes(form.image)
  if (hasOwnImages && !form.image.value.length) refuse(L('至少上传一张商品图片'))

  const verified = isVirtual && isSameCity && verifyInfoOf(form, sections.extra_data)
  const loose = isSameCity ? verifyKeys.filter((key) => !isVirtual || !sections.extra_data.includes(form[key])) : []
  return {
    ...goodsId && { goodsId },
    categoryId3: form.categoryName.value[2]!.categoryId,
    ...valuesOf(form, plainKeys),
    attributeAndParameter: attributeAndParameter(form),
    ...!isVirtual && freightOf(form),
    ...verified && { verifyInfo: verified },
    ...valuesOf(form, loose),
    storeInnerLabelList: pairsOf(form.innerLabelId).map(([innerLabelId, goodsLabelName]) => ({ innerLabelId, goodsLabelName })),
    goodsLabelList: pairsOf(form.labelId).map(([goodsLabelId, goodsLabelName]) => ({ goodsLabelId, goodsLabelName })),
    ...isVirtual && { afterSaleService: form.afterSaleService.value },
    reserveInfoList: (form.reserveInfoList.value as ReserveField[]).map(({ isRequired, reserveName, reserveType }) => ({ isRequired: isRequired ? 1 : 0, reserveName, reserveType })),
    ...product,
    imageList: hasOwnImages ? form.image.value.map(({ path }, index) => ({ image: path, isMain: index ? 2 : 1 })) : [],
    ...form.video.value[0] && { goodsVideo: form.video.value[0].path },
    goodsDetails: String(form.goodsDetails.value ?? ''),
  }
}

import { EffectivePeriod, EffectiveType, GoodsKind, type Id } from '@/api/goods'
import { GoodsSource, type GoodsAttribute, type GoodsParameter, type SellerGoodsInfo, type SupplierFreight } from '@/api/sellerGoods'
import { localTime, mallNow } from '@/utils/common'
import type { ChildListField, SelectField, ShownField } from '../../component/AddGoodsItem/fields'
import { field } from '../../component/SelectModal/choosing'
import { numberText } from '../../component/numberText'
import type { ReserveField, SpecChoice, SpecDraft } from '../drafts'
import { productKeys } from '../productColumns'
import { createForm, pictures, type GoodsForm } from './goodsForm'

const textOf = (value: unknown, empty = '') => value == null || value === '' ? empty : String(value)

/** Selects a row's entries by their ids; unknown ids are ignored. */
export const choose = (row: SelectField, ids: (Id | undefined)[]) => {
  const idOf = field<Id>(row.sel_key!)
  const chosen = (row.data ?? []).filter((entry) => ids.some((id) => String(id) === String(idOf(entry))))
  row.value = chosen.map(idOf).join()
  row.showValue = chosen.map(field(row.sel_name!)).join()
}

interface ChosenAttribute { attributeId: Id, attributeValueId: Id, attributeValue: string }

/** Row that opens the attributes of a category, with the values chosen before. */
export const attributeRow = (attributes: GoodsAttribute[], chosen: ChosenAttribute[] = []): ChildListField | undefined => {
  if (!attributes.length) return undefined
  const data = attributes.filter(({ isShow }) => isShow === 1).map(({ attributeId, attributeName, attributeValueList }): SelectField => {
    const known = chosen.find((other) => String(other.attributeId) === String(attributeId))
    return {
      type: 'select',
      key: `attributeId${attributeId}`,
      label: attributeName,
      value: textOf(known?.attributeValueId),
      showValue: known?.attributeValue ?? '',
      data: attributeValueList.map((value) => ({ ...value })),
      sel_key: 'valueId',
      sel_name: 'attributeValue',
    }
  })
  return { type: 'select_child_list', key: 'attributeId', label: '检索属性', placeholder: '去设置', data, ...attributeTexts(data) }
}

/** Value and text of the attribute row, joined from the attributes that are set. */
export const attributeTexts = (rows: SelectField[]) => {
  const set = rows.filter(({ value, showValue }) => value && showValue)
  return { value: set.map(({ value }) => value).join(), showValue: set.map(({ showValue }) => showValue).join() }
}

export const parameterRows = (parameters: GoodsParameter[], chosen: { parameterId: Id, parameterValue: string }[] = []): SelectField[] =>
  parameters.filter(({ isShow }) => isShow === 1).map(({ parameterId, parameterName, parameterValue }) => {
    const value = chosen.find((other) => String(other.parameterId) === String(parameterId))?.parameterValue ?? ''
    return {
      type: 'select',
      key: `parameterId${parameterId}`,
      label: parameterName,
      value,
      showValue: value,
      data: parameterValue.split(',').map((text, key) => ({ key, parameterValue: text, parameterName: text })),
      sel_key: 'parameterValue',
      sel_name: 'parameterName',
    }
  })

/** Read-only row with the supplier's freight, shown instead of the store's own freight settings. */
export const freightRow = ({ typeValue, type, cityInfoList }: SupplierFreight): ShownField =>
  ({ type: 'show_text', key: 'goods_freight', label: '运费', content: typeValue, ...type !== 1 && cityInfoList?.length && { show_more: cityInfoList } })

/** Upload rows for the spec that has pictures, such as the colour: a row for each value. Keeps the pictures that were uploaded before. */
const specImageRows = ({ specList }: Partial<SpecDraft>, before: GoodsForm['specImages']) =>
  (specList?.find(({ setImg }) => setImg)?.selectValue ?? []).map(({ specValueId, specValue }) => {
    const key = `image_${specValueId}`
    return pictures(key, specValue, before.find((row) => row.key === key)?.value)
  })

export const takeSpecs = (form: GoodsForm, draft: SpecDraft) => {
  const isSet = draft.productList.length > 0
  form.specValue.value = isSet ? draft : undefined
  if (!isSet) return
  form.specState.value = true
  form.specImages = specImageRows(draft, form.specImages)
}

/** Converts the specs of saved goods to a draft for the spec pages. Some data is still missing: `completeDraft` adds it there. */
const specDraftOf = ({ specInfoList, productList }: SellerGoodsInfo): SpecDraft => {
  const illustrated = specInfoList?.find(({ specValueList }) => specValueList.some(({ imageList }) => imageList?.length))
  const specList = (specInfoList ?? []).map(({ specId, specName, specValueList }): SpecChoice => ({
    specId,
    specName,
    valueList: [],
    selectIds: specValueList.map(({ specValueId }) => specValueId),
    selectValue: specValueList.map(({ imageList: _, ...value }) => value),
    setImg: specId === illustrated?.specId,
  }))
  return {
    specList,
    specIdsList: specList.map(({ specId }) => specId),
    // A sold-out row has the text "0", as if typed: the number 0 counts as missing.
    productList: (productList ?? []).map((row) => ({ ...row, productStock: row.productStock === 0 ? '0' : row.productStock, specInfoList: [] })),
  }
}

const dayOf = (time?: string) => time?.split(' ')[0] ?? ''

const fillVerification = (form: GoodsForm, { verifyInfo }: SellerGoodsInfo) => {
  const info = verifyInfo ?? {}
  form.isNeedVerify.value = textOf(info.isNeedVerify, '0')
  if (form.isNeedVerify.value !== '1') return
  Object.assign(form.effectiveType, { value: textOf(info.effectiveType), showValue: info.effectiveTypeValue ?? '' })
  if (info.effectiveType === EffectiveType.Later) form.effectiveType.data_info.effectiveHour = textOf(info.effectiveHour)
  form.isAutoRefund.value = textOf(info.isAutoRefund)

  // Dates that are over must be chosen again: otherwise buyers would pay for a service that they can't use.
  if (info.effectivePeriod === EffectivePeriod.Dates && Number(localTime(info.effectiveEndTime)) < mallNow()) return
  const { effectivePeriod } = form
  Object.assign(effectivePeriod, { value: textOf(info.effectivePeriod), showValue: info.effectivePeriodValue ?? '' })
  if (info.effectivePeriod === EffectivePeriod.Days) effectivePeriod.data_info.effectiveDay = textOf(info.effectiveDay)
  if (info.effectivePeriod === EffectivePeriod.Dates) {
    const [start, end] = [dayOf(info.effectiveStartTime), dayOf(info.effectiveEndTime)]
    Object.assign(effectivePeriod.data_info, { effectiveStartTime: start, effectiveEndTime: end })
    effectivePeriod.showValue = `${start} ~ ${end}`
  }
}

const fillProduct = (form: GoodsForm, info: SellerGoodsInfo) => {
  for (const key of productKeys) {
    const row = form[key]
    if (!('precision' in row)) row.value = textOf(info[key])
    else if (key === 'productStock' || key === 'productStockWarning') row.value = Number(info[key] ?? -1) >= 0 ? textOf(info[key]) : ''
    else row.value = Number(info[key]) ? numberText(String(info[key]), { precision: row.precision, max: Infinity }) : ''
  }
}

/** Fills the form with saved goods, except for attributes and parameters, whose lists load later. Returns the drafts for its subpages. */
export const fillForm = (form: GoodsForm, info: SellerGoodsInfo, isSameCity: boolean): { specs?: SpecDraft, reserve?: ReserveField[] } => {
  const names = info.categoryPath.split('->')
  form.categoryName.value = [info.categoryId1, info.categoryId2, info.categoryId3].map((categoryId, index) => ({ categoryId, categoryName: names[index] ?? '' }))
  form.isVirtualGoods.value = String(info.isVirtualGoods ?? GoodsKind.Physical)
  form.isVirtualGoods.disabled = true
  for (const key of ['goodsName', 'goodsBrief', 'freightId', 'virtualSales', 'relatedTemplateIdTop', 'relatedTemplateIdBottom', 'goodsDetails'] as const) {
    form[key].value = textOf(info[key])
  }
  form.goodsName.disabled = info.goodsSource === GoodsSource.FixedName
  Object.assign(form.brandId, { value: textOf(info.brandId), showValue: info.brandName ?? '' })
  if (info.parameterGroup?.groupId) Object.assign(form.groupId, { value: textOf(info.parameterGroup.groupId), showValue: info.parameterGroup.groupName })

  form.freightType.value = info.freightId ? 'template' : 'fixed'
  form.freightFee.value = info.freightFee === '' || info.freightFee == null ? '' : numberText(String(info.freightFee), { precision: 2 })
  form.isVatInvoice.value = textOf(info.isVatInvoice, '0')

  const categories = info.storeInnerLabelList ?? []
  form.innerLabelId.value = categories.map(({ innerLabelId }) => innerLabelId).join()
  form.innerLabelId.showValue = categories.map(({ innerLabelPath }) => innerLabelPath.split('->')[0]).join()
  const labels = info.goodsLabelList ?? []
  form.labelId.value = labels.map(({ labelId }) => labelId).join()
  form.labelId.showValue = labels.map(({ labelName }) => labelName).join()

  const isVirtual = info.isVirtualGoods === GoodsKind.Virtual
  const reserve = (info.reserveList ?? []).map((field, key) => ({ ...field, key, isRequired: Boolean(field.isRequired) }))
  form.reserveInfoList.value = reserve
  form.storeIsRecommend.value = textOf(info.storeIsRecommend, '1')
  const service = form.afterSaleService.data.find(({ value }) => value === textOf(info.afterSaleService))
  Object.assign(form.afterSaleService, { value: service?.value ?? '', showValue: service?.label ?? '' })
  if (isVirtual && isSameCity) fillVerification(form, info)

  const specs = info.specInfoList?.length ? specDraftOf(info) : undefined
  fillProduct(form, info)
  if (specs) {
    takeSpecs(form, specs)
    for (const { specValueId, imageList } of info.specInfoList!.flatMap(({ specValueList }) => specValueList)) {
      const row = form.specImages.find(({ key }) => key === `image_${specValueId}`)
      if (row) row.value = (imageList ?? []).map(({ image, imageUrl }) => ({ path: image, url: imageUrl }))
    }
  }
  form.image.value = (info.imageList ?? []).map(({ image, imageUrl }) => ({ path: image, url: imageUrl }))
  if (info.goodsVideo && info.goodsVideoUrl) form.video.value = [{ path: info.goodsVideo, url: info.goodsVideoUrl }]
  return { specs, ...isVirtual && { reserve } }
}

/** Everything that sellers can edit, as JSON, to detect changes. Leaves out the stock, which also changes with each order. */
export const contentOf = (info: SellerGoodsInfo, isSameCity: boolean) => {
  const form = createForm()
  fillForm(form, info, isSameCity)
  return JSON.stringify([form, info.attributeList, info.parameterGroup], (key, value) => key === 'productStock' || key === 'url' ? undefined : value)
}

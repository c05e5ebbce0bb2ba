import {
  categoryAttributes, freightTemplates, goodsLabels, groupParameters, parameterGroups, relatedTemplates, storeCategories, supplierFreight,
  type SellerGoodsInfo,
} from '@/api/sellerGoods'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import type { SelectField } from '../../component/AddGoodsItem/fields'
import { attributeRow, choose, parameterRows } from './fillForm'
import type { GoodsForm } from './goodsForm'

/** What was asked for. A refusal is told, and gives nothing. */
export const ask = async <T>(call: Promise<Answer<T>>): Promise<T | undefined> => {
  const { state, msg: text, data } = await call
  if (state === 200) return data
  msg(text)
  return undefined
}

/** A saved goods tells only the number of its choice: the list has its name. */
const offer = (row: SelectField, data: object[]) => {
  row.data = data
  choose(row, [row.value])
}

export const getGoodsParameterGroupList = async (form: GoodsForm) => {
  form.groupId.data = (await ask(parameterGroups()))?.list ?? form.groupId.data
}

/** False when the mall doesn't tell. */
export const getGoodsParameterGroupChildList = async (form: GoodsForm, chosen?: { parameterId: number | string, parameterValue: string }[]) => {
  const groupId = form.groupId.value
  if (!groupId) return true
  const parameters = await ask(groupParameters(groupId))
  // Another group may have been chosen meanwhile.
  if (parameters && groupId === form.groupId.value) form.parameters = parameterRows(parameters.list, chosen ?? [])
  return Boolean(parameters)
}

/** False when the mall doesn't tell. */
export const getCategoryAttrBArand = async (form: GoodsForm, { categoryId3, attributeList }: SellerGoodsInfo) => {
  const category = await ask(categoryAttributes(categoryId3))
  if (!category) return false
  form.attributes = attributeRow(category.goodsAttributeList ?? [], attributeList ?? [])
  form.brandId.data = (category.goodsBrandList ?? []).map((brand) => ({ ...brand }))
  return true
}

export const getGoodsFreightTemplateList = async ({ freightId }: GoodsForm) => {
  const templates = await ask(freightTemplates())
  if (templates) offer(freightId, templates.list)
}

export const getSupplierGoodsFreight = async (form: GoodsForm, { goodsSource, supplierGoodsId }: SellerGoodsInfo) => {
  if (!goodsSource || !supplierGoodsId) return
  const answer = await supplierFreight(supplierGoodsId).catch(() => undefined)
  if (answer?.state !== 200) return
  const { typeValue, type, cityInfoList } = answer.data
  form.goods_freight = { type: 'show_text', key: 'goods_freight', label: '运费', content: typeValue, ...type !== 1 && cityInfoList?.length && { show_more: cityInfoList } }
}

export const getStoreCategoryList = async ({ innerLabelId }: GoodsForm) => {
  innerLabelId.data = await ask(storeCategories()) ?? innerLabelId.data
}

export const getGoodsLabelList = async ({ labelId }: GoodsForm) => {
  labelId.data = (await ask(goodsLabels()))?.list ?? labelId.data
}

export const getGoodsRelatedTemplateList = async ({ relatedTemplateIdTop, relatedTemplateIdBottom }: GoodsForm) => {
  const templates = await ask(relatedTemplates())
  if (!templates) return
  offer(relatedTemplateIdTop, templates.list.filter(({ templatePosition }) => templatePosition === 1))
  offer(relatedTemplateIdBottom, templates.list.filter(({ templatePosition }) => templatePosition === 2))
}

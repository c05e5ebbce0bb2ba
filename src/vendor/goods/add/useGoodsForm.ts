import { computed, ref } from 'vue'
import {
  categoryAttributes, freightTemplates, getGoodsInfo, goodsLabels, groupParameters, parameterGroups, relatedTemplates, storeCategories, supplierFreight,
  type GoodsAttribute, type SellerGoodsInfo,
} from '@/api/sellerGoods'
import { indexStoreInfor } from '@/api/workbench'
import { onShow, storage } from '@/shell'
import { readJson } from '@/utils/attempt'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import type { FieldItem, SelectField } from '../../component/AddGoodsItem/fields'
import { detailsDraft, reserveDraft, specDraft } from '../drafts'
import { attributeRow, attributeTexts, choose, fillForm, parameterRows, takeSpecs } from './fillForm'
import { createForm, sectionsOf } from './goodsForm'

/** What was asked for, or nothing: a refusal is told, a lost connection leaves the row as it is. */
const ask = async <T>(call: Promise<Answer<T>>): Promise<T | undefined> => {
  const answer = await call.catch(() => undefined)
  if (answer?.state === 200) return answer.data
  msg(answer?.msg)
  return undefined
}

/** The form of a goods: a new one, or the one with this id. */
export const useGoodsForm = (goodsId?: string) => {
  const form = createForm()
  const isSameCity = ref(false)
  const sections = computed(() => sectionsOf(form, isSameCity.value))

  for (const draft of [specDraft, reserveDraft, detailsDraft]) draft.remove()
  storage.remove('attribute_list')

  const getGoodsParameterGroupList = async () => {
    form.groupId.data = (await ask(parameterGroups()))?.list ?? form.groupId.data
  }
  const getGoodsParameterGroupChildList = async (chosen?: { parameterId: number | string, parameterValue: string }[] | null) => {
    const groupId = form.groupId.value
    const parameters = groupId ? await ask(groupParameters(groupId)) : undefined
    // Another group may have been chosen meanwhile.
    if (parameters && groupId === form.groupId.value) form.parameters = parameterRows(parameters.list, chosen ?? [])
  }
  const updateAttributeList = (attributes: GoodsAttribute[]) => void (form.attributes = attributeRow(attributes))
  const getCategoryAttrBArand = async ({ categoryId3, attributeList }: SellerGoodsInfo) => {
    const category = await ask(categoryAttributes(categoryId3))
    if (!category || form.categoryName.value[2]?.categoryId !== categoryId3) return
    form.attributes = attributeRow(category.goodsAttributeList ?? [], attributeList ?? [])
    form.brandId.data = (category.goodsBrandList ?? []).map((brand) => ({ ...brand }))
  }
  const getGoodsFreightTemplateList = async (info?: SellerGoodsInfo) => {
    const templates = await ask(freightTemplates())
    if (!templates) return
    form.freightId.data = templates.list
    choose(form.freightId, [info?.freightId])
  }
  const getSupplierGoodsFreight = async ({ goodsSource, supplierGoodsId }: SellerGoodsInfo) => {
    if (!goodsSource || !supplierGoodsId) return
    const answer = await supplierFreight(supplierGoodsId).catch(() => undefined)
    if (answer?.state !== 200) return
    const { typeValue, type, cityInfoList } = answer.data
    form.goods_freight = { type: 'show_text', key: 'goods_freight', label: '运费', content: typeValue, ...type !== 1 && cityInfoList?.length && { show_more: cityInfoList } }
  }
  const getStoreCategoryList = async (info?: SellerGoodsInfo) => {
    const categories = await ask(storeCategories())
    if (!categories) return
    const chosen = info?.storeInnerLabelList ?? []
    Object.assign(form.innerLabelId, {
      data: categories,
      value: chosen.map(({ innerLabelId }) => innerLabelId).join(),
      showValue: chosen.map(({ innerLabelPath }) => innerLabelPath.split('->')[0]).join(),
    })
  }
  const getGoodsLabelList = async (info?: SellerGoodsInfo) => {
    const labels = await ask(goodsLabels())
    if (!labels) return
    form.labelId.data = labels.list
    choose(form.labelId, (info?.goodsLabelList ?? []).map(({ labelId }) => labelId))
  }
  const getGoodsRelatedTemplateList = async (info?: SellerGoodsInfo) => {
    const templates = await ask(relatedTemplates())
    if (!templates) return
    const fill = (row: SelectField, position: number, id?: number | string | null) => {
      row.data = templates.list.filter(({ templatePosition }) => templatePosition === position)
      choose(row, [id])
    }
    fill(form.relatedTemplateIdTop, 1, info?.relatedTemplateIdTop)
    fill(form.relatedTemplateIdBottom, 2, info?.relatedTemplateIdBottom)
  }
  const takeGoods = (info: SellerGoodsInfo) => {
    const { specs, reserve } = fillForm(form, info, isSameCity.value)
    // The form holds them already: its pages begin with them.
    if (specs) specDraft.write(specs)
    if (reserve) reserveDraft.write(reserve)
    for (const draft of [specDraft, reserveDraft]) draft.takeNew()
    void getCategoryAttrBArand(info)
    void getGoodsParameterGroupChildList(info.parameterGroup?.parameterList)
    void getSupplierGoodsFreight(info)
  }

  /** A saved goods isn't shown before it is there: what is empty then would be saved empty. */
  const state = ref<'loading' | 'failed' | 'ready'>('loading')
  const getDataInfo = async () => {
    state.value = goodsId ? 'loading' : 'ready'
    const [store, info] = await Promise.all([ask(indexStoreInfor()), goodsId ? ask(getGoodsInfo(goodsId)) : undefined])
    state.value = store && (info || !goodsId) ? 'ready' : 'failed'
    if (!store || state.value === 'failed') return
    isSameCity.value = Number(store.shopType) === 2
    if (info) takeGoods(info)
    void getGoodsParameterGroupList()
    for (const load of [getGoodsFreightTemplateList, getStoreCategoryList, getGoodsLabelList, getGoodsRelatedTemplateList]) void load(info)
  }
  void getDataInfo()

  const handleCallBack = ({ key }: FieldItem) => {
    if (key === 'groupId') {
      form.parameters = []
      void getGoodsParameterGroupChildList()
    }
    if (key === 'freightType') {
      form.freightFee.value = ''
      choose(form.freightId, [])
    }
  }

  const takeAttributes = () => {
    const { data } = storage.get<{ data: string }>('attribute_list') ?? {}
    const rows = readJson<SelectField[]>(data)
    if (!form.attributes || !rows) return
    Object.assign(form.attributes, { data: rows, ...attributeTexts(rows) })
    storage.remove('attribute_list')
  }
  // The pages above have left their results.
  onShow(() => {
    takeAttributes()
    const specs = specDraft.takeNew()
    if (specs) takeSpecs(form, specs)
    const reserve = reserveDraft.takeNew()
    if (reserve) form.reserveInfoList.value = reserve
    const details = detailsDraft.read()
    if (details !== undefined) form.goodsDetails.value = details
    detailsDraft.remove()
  })

  return { form, isSameCity, sections, state, getDataInfo, handleCallBack, updateAttributeList }
}

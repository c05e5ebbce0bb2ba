import { computed, ref } from 'vue'
import { getGoodsInfo, type GoodsAttribute, type SellerGoodsInfo } from '@/api/sellerGoods'
import { indexStoreInfor } from '@/api/workbench'
import { onShow, storage, TransportError } from '@/shell'
import { readJson } from '@/utils/attempt'
import type { FieldItem, SelectField } from '../../component/AddGoodsItem/fields'
import { detailsDraft, reserveDraft, specDraft } from '../drafts'
import { attributeRow, attributeTexts, choose, fillForm, takeSpecs } from './fillForm'
import { createForm, sectionsOf } from './goodsForm'
import {
  ask, getCategoryAttrBArand, getGoodsFreightTemplateList, getGoodsLabelList, getGoodsParameterGroupChildList, getGoodsParameterGroupList, getGoodsRelatedTemplateList,
  getStoreCategoryList, getSupplierGoodsFreight,
} from './lists'

/** What didn't get through leaves everything as it is. */
const ignoreLost = (error: unknown) => {
  if (!(error instanceof TransportError)) throw error
}

/** The form of a goods: a new one, or the one with this id. */
export const useGoodsForm = (goodsId?: string) => {
  const form = createForm()
  const isSameCity = ref(false)
  const sections = computed(() => sectionsOf(form, isSameCity.value))

  for (const draft of [specDraft, reserveDraft, detailsDraft]) draft.remove()
  storage.remove('attribute_list')

  const updateAttributeList = (attributes: GoodsAttribute[]) => void (form.attributes = attributeRow(attributes))

  const takeGoods = async (info: SellerGoodsInfo) => {
    const { specs, reserve } = fillForm(form, info, isSameCity.value)
    // The form holds them already: its pages begin with them.
    if (specs) specDraft.write(specs)
    if (reserve) reserveDraft.write(reserve)
    for (const draft of [specDraft, reserveDraft]) draft.takeNew()
    const [hasAttributes, hasParameters] = await Promise.all([
      getCategoryAttrBArand(form, info),
      getGoodsParameterGroupChildList(form, info.parameterGroup?.parameterList),
      getSupplierGoodsFreight(form, info),
    ])
    return hasAttributes && hasParameters
  }

  /** A saved goods isn't shown before all of it is there: what is empty then would be saved empty. */
  const state = ref<'loading' | 'failed' | 'ready'>('loading')
  const load = async () => {
    const [store, info] = await Promise.all([ask(indexStoreInfor()), goodsId ? ask(getGoodsInfo(goodsId)) : undefined])
    if (!store || goodsId && !info) return false
    isSameCity.value = Number(store.shopType) === 2
    if (info && !await takeGoods(info)) return false
    for (const read of [getGoodsParameterGroupList, getGoodsFreightTemplateList, getStoreCategoryList, getGoodsLabelList, getGoodsRelatedTemplateList]) void read(form).catch(ignoreLost)
    return true
  }
  const getDataInfo = async () => {
    state.value = goodsId ? 'loading' : 'ready'
    state.value = await load().catch(ignoreLost) ? 'ready' : 'failed'
  }
  void getDataInfo()

  const handleCallBack = ({ key }: FieldItem) => {
    if (key === 'groupId') {
      form.parameters = []
      void getGoodsParameterGroupChildList(form).catch(ignoreLost)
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

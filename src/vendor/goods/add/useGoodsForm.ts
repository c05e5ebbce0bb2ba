import { computed, ref } from 'vue'
import { ShopType } from '@/api/goods'
import { categoryAttributes, getGoodsInfo, supplierFreight, type GoodsAttribute, type GoodsSaveBody, type SellerGoodsInfo } from '@/api/sellerGoods'
import { indexStoreInfor } from '@/api/workbench'
import { useBusy } from '@/composables/useBusy'
import { onShow, storage, useIsLeft } from '@/shell'
import { L } from '@/utils/base'
import { readJson } from '@/utils/attempt'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'
import type { Answer } from '@/utils/request'
import type { FieldItem, SelectField } from '../../component/AddGoodsItem/fields'
import { askSeller } from '../../component/askSeller'
import { detailsDraft, reserveDraft, specDraft } from '../drafts'
import { attributeRow, attributeTexts, choose, contentOf, fillForm, freightRow, takeSpecs } from './fillForm'
import { createForm, sectionsOf } from './goodsForm'
import { withPresentStock } from './presentStock'
import { useChoices } from './useChoices'

/** Resolves to the response's data. After an error response, shows its message and resolves to undefined. */
const ask = async <T>(call: Promise<Answer<T>>): Promise<T | undefined> => {
  const { state, msg: text, data } = await call
  if (state === 200) return data
  msg(text)
  return undefined
}

/** Form for new goods, or for the saved goods with this id. */
export const useGoodsForm = (goodsId?: string) => {
  const form = createForm()
  const isSameCity = ref(false)
  const sections = computed(() => sectionsOf(form, isSameCity.value))

  for (const draft of [specDraft, reserveDraft, detailsDraft]) draft.remove()
  storage.remove('attribute_list')

  const updateAttributeList = (attributes: GoodsAttribute[]) => void (form.attributes = attributeRow(attributes))

  const { readLists, readParameters } = useChoices(form)
  const takeGoods = async (info: SellerGoodsInfo) => {
    const { specs, reserve } = fillForm(form, info, isSameCity.value)
    // Drafts for the form's subpages. The form contains them already, so `takeNew` marks them as read.
    if (specs) specDraft.write(specs)
    if (reserve) reserveDraft.write(reserve)
    for (const draft of [specDraft, reserveDraft]) draft.takeNew()
    const [category, hasParameters, freight] = await Promise.all([
      ask(categoryAttributes(info.categoryId3)),
      readParameters(info.parameterGroup?.parameterList),
      info.goodsSource && info.supplierGoodsId ? ask(supplierFreight(info.supplierGoodsId)) : undefined,
    ])
    // If the mall has deleted the category, the form has no attributes and brands until the seller chooses another category.
    form.attributes = attributeRow(category?.goodsAttributeList ?? [], info.attributeList)
    form.brandId.data = (category?.goodsBrandList ?? []).map((brand) => ({ ...brand }))
    if (freight) form.goods_freight = freightRow(freight)
    return hasParameters
  }

  /** Saved goods only show after everything has loaded: fields that are still empty would be saved as empty. */
  const state = ref<'loading' | 'failed' | 'ready'>('loading')
  let opened: SellerGoodsInfo | undefined
  /** The goods on the server as the seller last saw them. If they are different at saving, a colleague has changed them: the page asks before it overwrites the changes. */
  let seen = ''
  const isLeft = useIsLeft()
  const load = async () => {
    const [store, info] = await Promise.all([ask(indexStoreInfor()), goodsId ? ask(getGoodsInfo(goodsId)) : undefined])
    // Writes no drafts after the page was left: another form may be open by now, and would use them.
    if (isLeft()) return false
    if (goodsId && !(store && info)) return false
    isSameCity.value = store?.shopType === ShopType.SameCity
    if (!info) return true
    opened = info
    seen = contentOf(info, isSameCity.value)
    return takeGoods(info)
  }
  const { run } = useBusy()
  const getDataInfo = async () => {
    state.value = goodsId ? 'loading' : 'ready'
    state.value = await run(load) ? 'ready' : 'failed'
    if (state.value === 'ready') readLists()
  }
  void getDataInfo()

  /** The body to save, with the current stock. Undefined when the seller decides not to overwrite somebody else's changes. */
  const upToDate = async (body: GoodsSaveBody, isFirstTry: boolean) => {
    const answer = opened && await getGoodsInfo(goodsId!).catch(ifLost)
    if (!opened || answer?.state !== 200) return body
    const present = contentOf(answer.data, isSameCity.value)
    const isEdited = isFirstTry && present !== seen
    if (isEdited && (isLeft() || !await askSeller({ title: L('提示'), content: L('该商品刚被修改过，继续发布将覆盖这些修改，确定继续？') }))) return undefined
    seen = present
    return withPresentStock(body, opened, answer.data)
  }

  const handleCallBack = ({ key }: FieldItem) => {
    if (key === 'groupId') void readParameters()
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
  // Takes over the results of the subpages.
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

  return { form, isSameCity, sections, state, getDataInfo, upToDate, handleCallBack, updateAttributeList }
}

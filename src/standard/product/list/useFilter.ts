import { computed, reactive, ref } from 'vue'
import { screenList, type AttributeValue, type Category, type Id, type ScreenLists } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { readQuery } from './searchParams'

interface Attribute {
  /** Key of the attribute's section in the filter drawer. A new category gives it a new key, which folds the section. */
  key: string
  attributeName: string
  attributeValueList: AttributeValue[]
  chosen: AttributeValue[]
}

const mostChosen = 5

/** Adds a value to the chosen ones, or removes it. When too many are chosen, the text `whenFull` is shown. */
const toggle = <T>(chosen: T[], value: T, isSame: (other: T) => boolean, whenFull: string) => {
  const index = chosen.findIndex(isSame)
  if (index >= 0) chosen.splice(index, 1)
  else if (chosen.length < mostChosen) chosen.push(value)
  else msg(L(whenFull))
}

/** Filters for the list of goods. Brands, attributes and prices apply at once, a category when the buyer confirms. */
export const useFilter = (query: Record<string, string | undefined>) => {
  const searchParams = reactive(readQuery(query))
  const cateList = ref<Category[]>([])
  const brandList = ref<NonNullable<ScreenLists['brandList']>>([])
  const attributeList = ref<Attribute[]>([])

  /** Names of all brands loaded so far, because the next category may lack a brand that is chosen. */
  const brandNames = reactive(new Map<string, string>())
  const selectBrandText = computed(() => searchParams.brandId.flatMap((id) => brandNames.get(String(id)) ?? []).join())
  const selectCateText = ref('')
  const chosenValues = computed(() => attributeList.value.flatMap(({ chosen }) => chosen))

  let turn = 0
  const takeLists = ({ categoryList, brandList: brands, attributeList: attributes }: ScreenLists) => {
    turn += 1
    if (categoryList) cateList.value = categoryList
    if (brands) brandList.value = brands
    if (attributes) attributeList.value = attributes.map(({ attributeName, attributeValueList }) => ({ attributeName, attributeValueList: attributeValueList ?? [], key: `${turn} ${attributeName}`, chosen: [] }))
    for (const { brandId, brandName } of brandList.value) brandNames.set(String(brandId), brandName)
    const applied = cateList.value.find((row) => String(row.categoryId) === searchParams.categoryIds)
    if (applied) selectCateText.value = applied.categoryName
  }
  const { load: loadLists } = useAnswer(screenList, { onData: takeLists })
  if (searchParams.categoryIds && !searchParams.categoryIds.includes(',') && !query.source) void loadLists(searchParams.categoryIds)

  const chooseCategory = ({ categoryId, categoryName }: Category) => {
    selectCateText.value = categoryName
    searchParams.cateId = String(searchParams.cateId) === String(categoryId) ? '' : categoryId
    void loadLists(categoryId)
  }
  const chooseBrand = (brandId: Id) =>
    toggle(searchParams.brandId, brandId, (other) => String(other) === String(brandId), '品牌最多选择五条')
  const chooseValue = ({ chosen }: Attribute, value: AttributeValue) =>
    toggle(chosen, value, (other) => other.valueId === value.valueId, '属性值最多选择五条')

  const applyCategory = () => void (searchParams.categoryIds = String(searchParams.cateId))
  const reset = () => {
    Object.assign(searchParams, { categoryIds: query.categoryId ?? '', lowPrice: '', highPrice: '', brandId: [] })
    for (const attribute of attributeList.value) attribute.chosen = []
  }
  return {
    searchParams, cateList, brandList, attributeList, selectBrandText, selectCateText, chosenValues,
    chooseCategory, chooseBrand, chooseValue, applyCategory, reset,
  }
}

export type Filter = ReturnType<typeof useFilter>

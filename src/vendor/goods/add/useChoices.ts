import { freightTemplates, goodsLabels, groupParameters, parameterGroups, relatedTemplates, storeCategories, type SellerGoodsInfo } from '@/api/sellerGoods'
import { useAnswer } from '@/composables/useAnswer'
import type { SelectField } from '../../component/AddGoodsItem/fields'
import { choose, parameterRows } from './fillForm'
import type { GoodsForm } from './goodsForm'

/** A saved goods tells only the number of its choice: the list has its name. */
const offer = (row: SelectField, data: object[]) => {
  row.data = data
  choose(row, [row.value])
}

/** What the rows of the form offer: the lists that any goods chooses from, and the parameters of the chosen group. */
export const useChoices = (form: GoodsForm) => {
  const lists = [
    useAnswer(parameterGroups, { onData: ({ list }) => void (form.groupId.data = list) }),
    useAnswer(freightTemplates, { onData: ({ list }) => offer(form.freightId, list) }),
    useAnswer(storeCategories, { onData: (list) => void (form.innerLabelId.data = list) }),
    useAnswer(goodsLabels, { onData: ({ list }) => void (form.labelId.data = list) }),
    useAnswer(relatedTemplates, {
      onData({ list }) {
        offer(form.relatedTemplateIdTop, list.filter(({ templatePosition }) => templatePosition === 1))
        offer(form.relatedTemplateIdBottom, list.filter(({ templatePosition }) => templatePosition === 2))
      },
    }),
  ]
  const readLists = () => lists.forEach(({ load }) => void load())

  let chosen: NonNullable<SellerGoodsInfo['parameterGroup']>['parameterList']
  const parameters = useAnswer(groupParameters, { onData: ({ list }) => void (form.parameters = parameterRows(list, chosen)) })
  /** False when the mall doesn't tell. */
  const readParameters = async (before?: typeof chosen) => {
    chosen = before
    form.parameters = []
    parameters.forget()
    return !form.groupId.value || await parameters.load(form.groupId.value)
  }
  return { readLists, readParameters }
}

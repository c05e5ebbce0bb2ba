import { freightTemplates, goodsLabels, groupParameters, parameterGroups, relatedTemplates, storeCategories, type SellerGoodsInfo } from '@/api/sellerGoods'
import { goOnWith, useAnswer } from '@/composables/useAnswer'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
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
  /** A refused list has nothing to offer, and what was chosen from it stays. */
  const choices = <Data>(rows: SelectField[], ask: () => Promise<Answer<Data>>, onData: (data: Data) => void) => useAnswer(ask, {
    onData,
    onRefused({ msg: text }) {
      msg(text)
      for (const row of rows) row.data = []
    },
  })
  const lists = [
    choices([form.groupId], parameterGroups, ({ list }) => void (form.groupId.data = list)),
    choices([form.freightId], freightTemplates, ({ list }) => offer(form.freightId, list)),
    choices([form.innerLabelId], storeCategories, (list) => void (form.innerLabelId.data = list)),
    choices([form.labelId], goodsLabels, ({ list }) => void (form.labelId.data = list)),
    choices([form.relatedTemplateIdTop, form.relatedTemplateIdBottom], relatedTemplates, ({ list }) => {
      offer(form.relatedTemplateIdTop, list.filter(({ templatePosition }) => templatePosition === 1))
      offer(form.relatedTemplateIdBottom, list.filter(({ templatePosition }) => templatePosition === 2))
    }),
  ]
  const readLists = () => lists.forEach(({ load }) => void load())

  let chosen: NonNullable<SellerGoodsInfo['parameterGroup']>['parameterList']
  const parameters = useAnswer(groupParameters, {
    onData: ({ list }) => void (form.parameters = parameterRows(list, chosen)),
    onRefused: goOnWith({ list: [] }),
  })
  /** False while nobody knows them. */
  const readParameters = async (before?: typeof chosen) => {
    chosen = before
    form.parameters = []
    parameters.forget()
    return !form.groupId.value || await parameters.load(form.groupId.value)
  }
  return { readLists, readParameters }
}

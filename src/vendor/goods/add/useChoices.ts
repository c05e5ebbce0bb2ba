import { freightTemplates, goodsLabels, groupParameters, parameterGroups, relatedTemplates, storeCategories, TemplatePosition, type SellerGoodsInfo } from '@/api/sellerGoods'
import { goOnWith, useAnswer } from '@/composables/useAnswer'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import type { SelectField } from '../../component/AddGoodsItem/fields'
import { choose, parameterRows } from './fillForm'
import type { GoodsForm } from './goodsForm'

/** Sets a row's options and selects the saved one: saved goods contain only its id, the list has its name. */
const offer = (row: SelectField, data: object[]) => {
  row.data = data
  choose(row, [row.value])
}

/** Loads the options for the rows of the form: lists that are the same for all goods, and the parameters of the chosen group. */
export const useChoices = (form: GoodsForm) => {
  /** After an error response, a row has no options, but keeps its chosen value. */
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
      offer(form.relatedTemplateIdTop, list.filter(({ templatePosition }) => templatePosition === TemplatePosition.Top))
      offer(form.relatedTemplateIdBottom, list.filter(({ templatePosition }) => templatePosition === TemplatePosition.Bottom))
    }),
  ]
  const readLists = () => lists.forEach(({ load }) => void load())

  let chosen: NonNullable<SellerGoodsInfo['parameterGroup']>['parameterList']
  const parameters = useAnswer(groupParameters, {
    onData: ({ list }) => void (form.parameters = parameterRows(list, chosen)),
    onRefused: goOnWith({ list: [] }),
  })
  /** Resolves to false when the parameters couldn't be loaded. */
  const readParameters = async (before?: typeof chosen) => {
    chosen = before
    form.parameters = []
    parameters.forget()
    return !form.groupId.value || await parameters.load(form.groupId.value)
  }
  return { readLists, readParameters }
}

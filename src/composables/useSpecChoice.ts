import { computed, ref, shallowRef } from 'vue'
import { CheckState, type GoodsSpec, type Id, type SpecValue } from '@/api/goods'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { useBusy } from './useBusy'

export const isChosen = ({ checkState }: SpecValue) => checkState === CheckState.Chosen

/**
 * A buyer's choice among a goods' specs. After each tap, the server returns the matching product and the available values.
 *
 *     const { defaultProduct, specs, start, selectSpecVal } = useSpecChoice((ids) => productInfo(goodsId, ids))
 *     <SpecValues :specs="specs" @select="selectSpecVal" />
 */
export const useSpecChoice = <Decision extends { defaultProduct?: object, specs?: GoodsSpec[] }>(
  ask: (specValueIds: string | undefined) => Promise<Answer<Decision>>,
  /** Called after each choice, even when it leads to no product. */
  onDecided: (decision: Decision) => void = () => {},
) => {
  const specs = shallowRef<GoodsSpec[]>([])
  const defaultProduct = shallowRef<Decision['defaultProduct']>()
  /** True when no product matches the choice; the previous product then stays. */
  const specRestrict = ref(false)
  /** Quantity, for `useBuyNumber`. Each choice that leads to another product resets it to 1. */
  const number = ref(1)
  let specIdMap = new Map<Id, Id>()
  let question = 0
  /** `decision` resolves to whether the latest choice has succeeded. `settled` is its value while no request is running. */
  const settled = Promise.resolve(true)
  let decision = settled
  const { run } = useBusy()

  const takeSpecs = (list: GoodsSpec[] = []) => {
    specs.value = list
    specIdMap = new Map(list.flatMap(({ specId, specValueList }) => specValueList.filter(isChosen).map(({ specValueId }) => [specId, specValueId])))
  }

  /** Returns the number of the latest choice. Call it when you request the goods, and pass the result to `start` as `asked`. */
  const turn = () => question

  /** Shows the product and values that the server has preselected. Does nothing if the buyer has chosen a value during the request. */
  const start = (product?: Decision['defaultProduct'], list?: GoodsSpec[], asked = question) => {
    if (asked !== question) return
    question += 1
    decision = settled
    defaultProduct.value = product
    specRestrict.value = false
    takeSpecs(list)
  }

  const decide = async (): Promise<boolean> => {
    const mine = ++question
    const before = number.value
    number.value = 1
    const ids = specs.value.flatMap(({ specId }) => specIdMap.get(specId) ?? [])
    const answer = await run(() => ask(ids.join() || undefined), mine)
    // Returns the result of the latest choice, because that request includes this choice, too.
    if (mine !== question) return decision
    const product = answer?.state === 200 ? answer.data.defaultProduct : undefined
    // The previous product stays, and so does its quantity, unless the buyer has changed it during the request.
    if (!product && number.value === 1) number.value = before
    if (answer?.state !== 200) {
      // Resets the choice to the values that the page marks as chosen.
      takeSpecs(specs.value)
      decision = settled
      msg(answer?.msg)
      return false
    }
    if (product) defaultProduct.value = product
    specRestrict.value = !product
    takeSpecs(answer.data.specs)
    onDecided(answer.data)
    return true
  }

  /** Selects a value. For pages where each spec always has a value: a tap on the selected value requests it again. */
  const chooseSpecVal = (specId: Id, specValueId: Id) => {
    specIdMap.set(specId, specValueId)
    return decision = decide()
  }

  /** Selects a value, or deselects it when the page already marks it as chosen. */
  const selectSpecVal = (specId: Id, specValueId: Id) => {
    const isMarked = specs.value.some(({ specValueList }) => specValueList.some((value) => value.specValueId === specValueId && isChosen(value)))
    if (!isMarked || specIdMap.get(specId) !== specValueId) return chooseSpecVal(specId, specValueId)
    specIdMap.delete(specId)
    return decision = decide()
  }

  const missingSpec = computed(() => specs.value.find(({ specValueList }) => !specValueList.some(isChosen)))

  /** Whether all specs have a value. If not, a message names the missing spec. Waits for a choice in progress, and returns false if that fails. */
  const isComplete = async () => {
    if (!await decision) return false
    const isOpen = specRestrict.value || Boolean(missingSpec.value)
    if (isOpen) msg(L('请选择') + (missingSpec.value?.specName ?? ''), 'error')
    return !isOpen
  }
  return { specs, defaultProduct, specRestrict, missingSpec, number, turn, start, selectSpecVal, chooseSpecVal, isComplete }
}

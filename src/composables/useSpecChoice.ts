import { computed, ref, shallowRef } from 'vue'
import type { GoodsSpec, Id, SpecValue } from '@/api/goods'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'
import { useBusy } from './useBusy'

export const isChosen = ({ checkState }: SpecValue) => checkState === 1

/**
 * What a buyer chooses of a goods' specs. The mall decides each choice: which product it names, and what can be had then.
 *
 *     const { defaultProduct, specs, start, selectSpecVal } = useSpecChoice((ids) => productInfo(goodsId, ids))
 *     <SpecValues :specs="specs" @select="selectSpecVal" />
 */
export const useSpecChoice = <Decision extends { defaultProduct?: object, specs?: GoodsSpec[] }>(
  ask: (specValueIds: string | undefined) => Promise<Answer<Decision>>,
  /** Called with each new product, and with the choices that name none. */
  onDecided: (decision: Decision) => void = () => {},
) => {
  const specs = shallowRef<GoodsSpec[]>([])
  const defaultProduct = shallowRef<Decision['defaultProduct']>()
  /** The choice names no product; the one before stays. */
  const specRestrict = ref(false)
  /** The pieces wanted, for `useBuyNumber`. Each choice begins with one: what is set after the tap counts. */
  const number = ref(1)
  let specIdMap = new Map<Id, Id>()
  let question = 0
  /** Whether the latest tap has come to something. */
  const settled = Promise.resolve(true)
  let decision = settled
  const { run } = useBusy()

  const takeSpecs = (list: GoodsSpec[] = []) => {
    specs.value = list
    specIdMap = new Map(list.flatMap(({ specId, specValueList }) => specValueList.filter(isChosen).map(({ specValueId }) => [specId, specValueId])))
  }

  /** Names the state of the choice, for `start`. */
  const turn = () => question

  /** Begins with what the mall has chosen for a goods. When that was asked in an earlier turn, what the buyer chose since stays. */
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
    number.value = 1
    const ids = specs.value.flatMap(({ specId }) => specIdMap.get(specId) ?? [])
    const answer = await run(() => ask(ids.join() || undefined), mine)
    // A later tap knows of this one.
    if (mine !== question) return decision
    if (answer?.state !== 200) {
      // What is marked is what counts.
      takeSpecs(specs.value)
      decision = settled
      msg(answer?.msg)
      return false
    }
    const product = answer.data.defaultProduct
    if (product) defaultProduct.value = product
    specRestrict.value = !product
    takeSpecs(answer.data.specs)
    onDecided(answer.data)
    return true
  }

  /** Each spec always has a value: a tap on the chosen one asks once more. */
  const chooseSpecVal = (specId: Id, specValueId: Id) => {
    specIdMap.set(specId, specValueId)
    return decision = decide()
  }

  /** A tap on a value; on the chosen one it takes the choice back, unless the buyer doesn't see yet that it is chosen. */
  const selectSpecVal = (specId: Id, specValueId: Id) => {
    const isMarked = specs.value.some(({ specValueList }) => specValueList.some((value) => value.specValueId === specValueId && isChosen(value)))
    if (!isMarked || specIdMap.get(specId) !== specValueId) return chooseSpecVal(specId, specValueId)
    specIdMap.delete(specId)
    return decision = decide()
  }

  /** The first spec that has no value yet. */
  const missingSpec = computed(() => specs.value.find(({ specValueList }) => !specValueList.some(isChosen)))

  /** Tells a buyer what is still to choose; false when something is. Waits for a choice that is being decided, and is false when it fails. */
  const isComplete = async () => {
    if (!await decision) return false
    const isOpen = specRestrict.value || Boolean(missingSpec.value)
    if (isOpen) msg(L('请选择') + (missingSpec.value?.specName ?? ''), 'error')
    return !isOpen
  }
  return { specs, defaultProduct, specRestrict, missingSpec, number, turn, start, selectSpecVal, chooseSpecVal, isComplete }
}

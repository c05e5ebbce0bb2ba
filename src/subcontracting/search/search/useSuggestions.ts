import { computed, watch, type Ref } from 'vue'
import { searchWords } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** Words that go with the text in the box: asked for as it is typed, or at each return to the page alone. */
export const useSuggestions = (text: Ref<string>, when: 'live' | 'onReturn' | 'never') => {
  // Words count whatever the answer's state.
  const { data, load, forget } = useAnswer(searchWords, { isExtra: true, onRefused: ({ data: words }) => words })
  const suggest = () => {
    if (!text.value) forget()
    else if (when !== 'never') void load(text.value, useStore().homeShopType)
  }
  watch(text, (typed) => {
    if (when === 'live' || !typed) suggest()
  })
  onShow(suggest)
  return computed(() => data.value ?? [])
}

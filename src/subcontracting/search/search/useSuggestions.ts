import { computed, watch, type Ref } from 'vue'
import { searchWords } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** Search suggestions for the typed text: loaded while typing, or only at each return to the page. */
export const useSuggestions = (text: Ref<string>, when: 'live' | 'onReturn' | 'never') => {
  // The response's words are used whatever its state.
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

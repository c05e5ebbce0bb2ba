import { computed, watch, type Ref } from 'vue'
import { searchWords } from '@/api/goods'
import { useAnswer } from '@/composables/useAnswer'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** Search suggestions for the typed text. "live": loaded while typing, "onReturn": only when the page is shown again. */
export const useSuggestions = (text: Ref<string>, when: 'live' | 'onReturn' | 'never') => {
  // Error responses may contain suggestions, too.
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

import { ref, watch, type Ref } from 'vue'
import { searchWords, type SearchWord } from '@/api/goods'
import { onShow } from '@/shell'
import { useStore } from '@/store'

/** Words that go with the text in the box: asked for as it is typed, or at each return to the page alone. */
export const useSuggestions = (text: Ref<string>, isLive: boolean) => {
  const SAList = ref<SearchWord[]>([])

  let question = 0
  /** Only the answer for the latest text counts. */
  const suggest = async () => {
    const mine = ++question
    if (!text.value) return void (SAList.value = [])
    const answer = await searchWords(text.value, useStore().homeShopType).catch(() => undefined)
    if (mine === question && answer?.data) SAList.value = answer.data
  }
  watch(text, (typed) => {
    if (isLive || !typed) void suggest()
  })
  onShow(() => void suggest())
  return SAList
}

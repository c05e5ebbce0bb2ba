import { ref } from 'vue'
import { storage, type StoredKey } from '@/shell'

/** Earlier search words, the newest first. They are stored on the phone as one text under `key`. */
export const useSearchHistory = (key: StoredKey = 'his_keyword', length = 15) => {
  const words = ref<string[]>([])

  const read = () => {
    words.value = (storage.get<string>(key) ?? '').split('~').filter((word) => word.trim())
  }
  const remember = (word: string) => {
    words.value = [...new Set([word, ...words.value])].filter(Boolean).slice(0, length)
    storage.set(key, words.value.join('~'))
  }
  const forget = () => {
    words.value = []
    storage.remove(key)
  }
  read()
  return { words, read, remember, forget }
}

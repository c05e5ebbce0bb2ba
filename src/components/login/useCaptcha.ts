import { ref } from 'vue'
import { fetchImgCode } from '@/utils/common'

/** The picture on show, the key that belongs to it, and what was typed. */
export const useCaptcha = () => {
  const imgCode = ref('')
  const imgCodeKey = ref('')
  const showCodeImg = ref('')

  const getImgCode = async () => {
    const { codeImg = '', imgCodeKey: key = '' } = await fetchImgCode()
    showCodeImg.value = codeImg
    imgCodeKey.value = key
  }
  return { imgCode, imgCodeKey, showCodeImg, getImgCode }
}

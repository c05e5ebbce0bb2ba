import { computed, ref } from 'vue'
import { getCurLanguage as L } from '@/utils/base'
import { checkImgCode, fetchImgCode, msg } from '@/utils/common'

/** The picture on show, the key that belongs to it, and what was typed. */
export const useCaptcha = () => {
  const imgCode = ref('')
  const imgCodeKey = ref('')
  const showCodeImg = ref('')
  /** As most calls take it. */
  const verification = computed(() => ({ verifyCode: imgCode.value, verifyKey: imgCodeKey.value }))

  const getImgCode = async () => {
    const { codeImg = '', imgCodeKey: key = '' } = await fetchImgCode()
    showCodeImg.value = codeImg
    imgCodeKey.value = key
  }
  void getImgCode()

  const refuseCode = (text: string) => {
    imgCode.value = ''
    msg(L(text))
    return false
  }
  /** Tells what is wrong with the typed text, and empties the field. */
  const isCaptchaGood = () => {
    const checked = checkImgCode(imgCode.value)
    return checked === true || refuseCode(checked)
  }
  return { imgCode, imgCodeKey, showCodeImg, verification, getImgCode, isCaptchaGood, refuseCode }
}

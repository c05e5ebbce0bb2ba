import { computed, ref } from 'vue'
import { getCaptcha } from '@/api/captcha'
import { useAnswer } from '@/composables/useAnswer'
import { L } from '@/utils/base'
import { checkImgCode, msg } from '@/utils/common'

/** The picture on show, the key that belongs to it, and what was typed. */
export const useCaptcha = () => {
  const imgCode = ref('')
  const { data: captcha, load, forget } = useAnswer(getCaptcha)
  const imgCodeKey = computed(() => captcha.value?.key ?? '')
  const showCodeImg = computed(() => captcha.value && `data:image/png;base64,${captcha.value.captcha}`)
  /** As most calls take it. */
  const verification = computed(() => ({ verifyCode: imgCode.value, verifyKey: imgCodeKey.value }))

  /** Each picture is good for one answer. */
  const getImgCode = () => {
    forget()
    return load()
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

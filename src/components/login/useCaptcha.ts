import { computed, ref } from 'vue'
import { getCaptcha } from '@/api/captcha'
import { useAnswer } from '@/composables/useAnswer'
import { L } from '@/utils/base'
import { checkImgCode, msg } from '@/utils/common'

/** The captcha's picture, its key, and the text that the user has typed. */
export const useCaptcha = () => {
  const imgCode = ref('')
  const { data: captcha, load, forget } = useAnswer(getCaptcha)
  const imgCodeKey = computed(() => captcha.value?.key ?? '')
  const showCodeImg = computed(() => captcha.value && `data:image/png;base64,${captcha.value.captcha}`)
  /** Captcha fields, named as most requests expect them. */
  const verification = computed(() => ({ verifyCode: imgCode.value, verifyKey: imgCodeKey.value }))

  /** Loads a new captcha. Each one is valid for a single attempt. */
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
  /** Checks the typed text. If it is invalid, shows a message and clears the field. */
  const isCaptchaGood = () => {
    const checked = checkImgCode(imgCode.value)
    return checked === true || refuseCode(checked)
  }
  return { imgCode, imgCodeKey, showCodeImg, verification, getImgCode, isCaptchaGood, refuseCode }
}

import { computed, ref } from 'vue'
import { sendSmsCode } from '@/api/msg'
import { useBusy } from '@/composables/useBusy'
import { L } from '@/utils/base'
import { checkMobile, msg } from '@/utils/common'
import { useCaptcha } from './useCaptcha'

/** Common part of forms with an SMS code: phone number, the captcha that is needed to request a code, and one submit at a time. */
export const useSmsForm = () => {
  const mobile = ref('')
  const smsCode = ref('')
  const captcha = useCaptcha()
  const { isBusy: logining, run } = useBusy()
  const isReady = computed(() => Boolean(mobile.value && smsCode.value && captcha.imgCode.value) && !logining.value)

  /** Runs `work`, which submits the form. Does nothing if a field is empty or an earlier submit is still running. */
  const submit = (work: () => Promise<unknown>) => isReady.value ? run(work) : undefined

  /** Whether a code can be requested; if not, shows a message. */
  const canAskCode = () => {
    if (!checkMobile(mobile.value)) return false
    if (!captcha.imgCode.value) msg(L('请输入图形验证码!'))
    return Boolean(captcha.imgCode.value)
  }
  /** Requests a code; resolves to whether the server has sent it. */
  const askSmsCode = async (type: 'free' | 'wxAuth') => {
    const { state, msg: text } = await sendSmsCode({ mobile: mobile.value, type, ...captcha.verification.value })
    msg(text)
    return state === 200
  }
  return { mobile, smsCode, ...captcha, isReady, submit, canAskCode, askSmsCode }
}

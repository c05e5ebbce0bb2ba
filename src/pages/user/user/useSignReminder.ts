import { computed, ref, watch } from 'vue'
import { signActivity, SignState, type SignActivity } from '@/api/promotion'
import { useAnswer } from '@/composables/useAnswer'
import { onHide, storage } from '@/shell'
import { useStore } from '@/store'
import { imageOr } from '@/utils/imageUrl'

/** True once per calendar day. `last` is the time of the previous reminder. */
export const isDueAgain = (last: number | undefined, now = new Date()) =>
  !last || last < new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime()

/** Whether there is a daily check-in, and the picture that reminds the member of it. */
export const useSignReminder = () => {
  /** The reminder's picture; empty while no reminder is shown. */
  const signNotice = ref('')
  const hideReminder = () => void (signNotice.value = '')
  onHide(hideReminder)

  const remind = (activity: SignActivity) => {
    hideReminder()
    if (activity.isRemind !== 1) return storage.remove('signCookie')
    if (!isDueAgain(storage.get<number>('signCookie'))) return
    storage.set('signCookie', Date.now())
    if (activity.isSign !== SignState.Signed) signNotice.value = imageOr(activity.notice?.imgPath, 'signIn/signner.png')
  }
  const { data: activity, load: checkSign, forget } = useAnswer(signActivity, { ofMember: true, onData: remind, onRefused: () => leave() })
  const isSignOpen = computed(() => Boolean(activity.value))

  const leave = () => {
    forget()
    hideReminder()
  }
  watch(() => useStore().loginSessionVersion, leave)
  return { isSignOpen, signNotice, hideReminder, checkSign }
}

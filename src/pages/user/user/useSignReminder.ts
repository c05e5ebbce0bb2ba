import { ref, watch } from 'vue'
import { signActivity } from '@/api/promotion'
import config from '@/config'
import { onHide, storage } from '@/shell'
import { useStore } from '@/store'
import { askAsMember } from './askAsMember'

/** Once a calendar day: `last` is when it was due before. */
export const isDueAgain = (last: number | undefined, now = new Date()) =>
  !last || last < new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime()

/** The daily sign-in: whether there is one, and the picture that reminds of it. */
export const useSignReminder = () => {
  const store = useStore()
  const isSignOpen = ref(false)
  /** Set while the popup is due. */
  const signNotice = ref('')
  const hideReminder = () => void (signNotice.value = '')
  onHide(hideReminder)

  watch(() => store.loginSessionVersion, () => {
    isSignOpen.value = false
    hideReminder()
  })

  const checkSign = async () => {
    const answer = await askAsMember(signActivity)
    if (!answer) return
    isSignOpen.value = answer.state === 200
    if (answer.state !== 200) return
    const { isRemind, isSign, notice } = answer.data
    if (Number(isRemind) !== 1) {
      storage.remove('signCookie')
      return hideReminder()
    }
    if (!isDueAgain(storage.get<number>('signCookie'))) return hideReminder()
    storage.set('signCookie', Date.now())
    if (Number(isSign) !== 2) signNotice.value = notice?.imgPath || `${config.imgUrl}signIn/signner.png`
  }
  return { isSignOpen, signNotice, hideReminder, checkSign }
}

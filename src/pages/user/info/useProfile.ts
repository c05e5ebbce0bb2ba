import { reactive, ref } from 'vue'
import { memberInfo, updateInfo, type Profile } from '@/api/member'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

/** What the member has not told is missing, or null. */
const texts = ['memberAvatar', 'memberName', 'memberMobile', 'memberTrueName', 'memberNickName'] as const

/** The member's profile as the page shows it, saved field by field. */
export const useProfile = () => {
  const store = useStore()
  const profile = reactive({
    memberAvatar: '',
    memberName: '',
    memberMobile: '',
    memberTrueName: '',
    memberNickName: '',
    gender: 0 as number | string,
    /** The one chosen during this visit. */
    memberBirthday: '',
    /** The one shown. */
    memberBirthdayCon: '',
  })

  /** What wasn't read can't be changed: it would be lost. */
  const isRead = ref(false)
  const hasFailed = ref(false)
  const load = async () => {
    hasFailed.value = false
    const answer = await memberInfo().catch(() => undefined)
    hasFailed.value = answer?.state !== 200
    if (answer?.state !== 200) return msg(answer?.msg)
    const { data } = answer
    for (const field of texts) profile[field] = String(data[field] ?? '')
    profile.gender = data.gender ?? 0
    profile.memberBirthdayCon = data.memberBirthday || ''
    isRead.value = true
  }
  void load()

  /** Shows a value that the mall has accepted, here and in the user centre. */
  const updateMemInfo = (field: keyof Profile, value: string | number) => {
    Object.assign(profile, { [field]: value })
    store.setUserCenterData({ ...store.userCenterData, [field]: value })
  }

  /** An avatar is saved by its path and shown by its address. */
  const save = async (field: keyof Profile, value: string | number, shown = value) => {
    if (String(profile[field]) === String(value)) return
    const answer = await updateInfo({ [field]: value }).catch(() => undefined)
    msg(answer ? answer.msg : L('网络异常，请稍后重试'))
    if (answer?.state !== 200) return
    updateMemInfo(field, shown)
    if (field === 'memberBirthday') profile.memberBirthdayCon = String(shown)
  }
  return { profile, isRead, hasFailed, load, updateMemInfo, save }
}

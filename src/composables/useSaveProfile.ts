import { memberInfo, updateInfo, type Profile } from '@/api/member'
import { foundIn, useOnce } from '@/composables/useOnce'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

/** Saves a member's profile, one field at a time, and updates the Pinia store, from which all pages read it. Resolves to true once the field is saved. */
export const useSaveProfile = () => {
  const store = useStore()
  const { isBusy, run } = useOnce('')

  /** For a picture, `value` is its path and `shown` its URL. */
  const save = async <Field extends keyof Profile>(field: Field, value: Profile[Field], shown = value) => {
    const done = await run({
      row: `${field}: ${value}`,
      send: () => updateInfo({ [field]: value }),
      find: async (refusal) => !refusal && foundIn(memberInfo(), (member) => [value, shown].some((saved) => String(saved) === String(member[field] ?? '')), L('保存成功')),
      change: 'memberChanged',
    })
    if (!done) return false
    msg(done.msg)
    store.setUserCenterData({ ...store.userCenterData, [field]: shown })
    return true
  }
  return { isBusy, save }
}

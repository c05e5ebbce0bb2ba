import { memberInfo, updateInfo, type Profile } from '@/api/member'
import { foundIn, useOnce } from '@/composables/useOnce'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

/** Saves what members tell of themselves, a field at a time; all pages show it from the store. True once the mall has it. */
export const useSaveProfile = () => {
  const store = useStore()
  const { isBusy, run } = useOnce('')

  /** A picture is saved by its path and `shown` by its address. */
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

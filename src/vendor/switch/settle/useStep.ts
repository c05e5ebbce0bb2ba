import { watch } from 'vue'
import { EnterType } from '@/api/storeEntry'
import { openPage, switchTab, useMove, usePage } from '@/shell'
import { L } from '@/utils/base'
import { doneStep, isReached, numberOf, readDraft, saveAnswers, saveStep, type Draft, type Step } from './drafts'

const titles: Record<Step, string> = { shop: '店铺信息', licence: '营业执照信息', identity: '身份信息', business: '经营信息' }
const pages: Record<Step, string> = {
  shop: '/vendor/switch/settleShop', licence: '/vendor/switch/settleLicense', identity: '/vendor/switch/settleIdentity', business: '/vendor/switch/settleOperate',
}

/** A step of the store application: its draft, and the way to the next step. If an earlier step is still missing, the user centre opens instead. */
export const useStep = (step: Step) => {
  const { query: { type, edit }, title } = usePage()
  title.value = L(titles[step])
  const move = useMove()
  const isOpen = isReached(step, type, doneStep())
  if (!isOpen) move(() => switchTab('/pages/user/user'))

  const enterType = type as EnterType
  /** Saves each change, because the applicant may go back. `answers` returns undefined until the form has loaded. */
  const saveChanges = (answers: () => Draft | undefined) => watch(answers, (now, before) => {
    if (now && before) saveAnswers(now)
  })
  const keep = (answers: Draft) => saveStep(numberOf(step, enterType), answers)
  const goOn = (next: Step, answers: Draft) => {
    keep(answers)
    openPage(pages[next], { type, edit })
  }
  return { enterType, isCompany: type === EnterType.Company, isEdit: edit === 'edit', isOpen, draft: readDraft(), saveChanges, keep, goOn }
}

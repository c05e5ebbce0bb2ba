import { useLeaveQuestion } from '@/composables/useLeaveQuestion'
import { L } from '@/utils/base'

/** For the subpages of the goods form: asks before the seller leaves with changes that aren't in the form yet. `isChanged` compares them with the draft. */
export const useUnsavedQuestion = (isChanged: () => boolean) =>
  useLeaveQuestion(isChanged, { title: L('提示'), content: L('退出后将不会保存本次编辑内容，确定退出？') })

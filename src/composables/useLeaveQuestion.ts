import { modal, onBack, useOpenPage, type ModalOptions } from '@/shell'
import { L } from '@/utils/base'
import { back } from '@/utils/common'

/**
 * Asks for confirmation before the user goes back from unfinished work, but not when the page closes by itself.
 * Returns the function that asks, for a back button of the page's own.
 */
export const useLeaveQuestion = (isUnfinished: () => boolean, question: ModalOptions = { title: L('确定退出发布'), content: L('退出后编辑过的信息将不会保存') }) => {
  const page = useOpenPage()
  const askToLeave = async () => {
    if (await modal(question)) back()
  }
  onBack((source) => {
    if (source === 'navigateBack' || page.isLeaving || !isUnfinished()) return
    void askToLeave()
    return true
  })
  return askToLeave
}

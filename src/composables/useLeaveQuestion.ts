import { modal, onBack, useOpenPage, type ModalOptions } from '@/shell'
import { L } from '@/utils/base'
import { back } from '@/utils/common'

/**
 * Asks before the way back leads out of something that isn't finished. Where the page goes by itself, or is about to, nothing is asked.
 * Gives the question, for a way back of the page's own.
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

import { modal, onBack, useOpenPage, type ModalOptions } from '@/shell'
import { L } from '@/utils/base'
import { back } from '@/utils/common'

/**
 * Asks for confirmation when the user leaves a page with unfinished work. Doesn't ask when the page closes itself. `texts` replaces the usual ones.
 * Returns the function that asks. A page that draws its own back button calls this function.
 */
export const useLeaveQuestion = (isUnfinished: () => boolean, texts: ModalOptions = {}) => {
  const page = useOpenPage()
  const askToLeave = async () => {
    if (await modal({ title: L('确定退出发布'), content: L('退出后编辑过的信息将不会保存'), ...texts })) back()
  }
  onBack((source) => {
    if (source === 'navigateBack' || page.isLeaving || !isUnfinished()) return
    void askToLeave()
    return true
  })
  return askToLeave
}

import { computed, shallowReactive } from 'vue'
import { hideLoading, showLoading, toast, TransportError } from '@/shell'
import { L } from '@/utils/base'

/**
 * Runs one task at a time: `run` ignores further taps until the task has ended or failed. In a list, each row has a task of
 * its own: `run(work, row.id)`, and `isBusyWith(row.id)`.
 * If the server doesn't respond, an error message shows and `run` returns undefined.
 * `overlay` is the text of the loading overlay, and may be empty. Without `overlay`, no loading overlay shows.
 */
export const useBusy = (overlay?: string) => {
  const rows = shallowReactive(new Set<unknown>())
  const isBusy = computed(() => rows.size > 0)
  const isBusyWith = (row: unknown) => rows.has(row)

  const run = async <T>(work: () => Promise<T>, row?: unknown): Promise<T | undefined> => {
    if (isBusyWith(row)) return undefined
    rows.add(row)
    if (overlay !== undefined) showLoading(overlay, true)
    try {
      return await work()
    } catch (error) {
      if (!(error instanceof TransportError)) throw error
      toast(error.text ?? L('网络异常，请稍后重试'))
      return undefined
    } finally {
      rows.delete(row)
      if (overlay !== undefined && !rows.size) hideLoading()
    }
  }
  return { isBusy, isBusyWith, run }
}

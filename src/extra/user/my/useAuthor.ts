import { reactive, ref, watch } from 'vue'
import { authorPage, followAuthor, type Author } from '@/api/author'
import { applyToPublish } from '@/api/authorCentre'
import { videoSettings } from '@/api/video'
import { useBusy } from '@/composables/useBusy'
import { currentRoute, modal, prePage } from '@/shell'
import { useStore } from '@/store'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'
import { goLogin } from '@/utils/goLogin'
import type { Notice } from './permission'

/** An author's profile and what a visitor, or the author, can do about it. Without an id it is the member's own. */
export const useAuthor = (author_id: string) => {
  const authorInfo = ref<Author>()
  /** There is nothing to show. */
  const hasFailed = ref(false)
  watch(() => useStore().loginSessionVersion, () => void (authorInfo.value = undefined))
  const getAuthorInfo = async () => {
    const answer = await authorPage(author_id || undefined).catch(() => undefined)
    if (answer?.state === 200) authorInfo.value = answer.data
    hasFailed.value = !authorInfo.value
  }

  const setting = reactive({ video_switch: false, live_switch: false })
  const readSettings = async () => {
    const answer = await videoSettings(['video_switch', 'live_switch']).catch(() => undefined)
    if (answer?.state !== 200) return
    for (const { name, value } of answer.data) setting[name as keyof typeof setting] = Number(value) === 1
  }

  const { run } = useBusy()
  const follow = () => useStore().hasLogin ? run(async () => {
    const { state, msg: text } = await followAuthor(author_id, !authorInfo.value?.isFollow)
    if (state !== 200) return
    msg(text, 'none', 500)
    // A live room below shows whether its author is followed.
    prePage<{ updateCollect: (author_id: string) => void }>()?.updateCollect?.(author_id)
    await getAuthorInfo()
  }) : goLogin(currentRoute())

  const tell = async ({ title, content, confirmText }: Notice) => {
    const isSure = await modal({ title: L(title), content, confirmText: L(confirmText ?? '确定'), showCancel: Boolean(confirmText) })
    if (!isSure || !confirmText) return
    await run(async () => {
      const { state, msg: text } = await applyToPublish()
      if (state !== 200) return
      msg(text)
      await getAuthorInfo()
    })
  }
  return { authorInfo, hasFailed, getAuthorInfo, setting, readSettings, follow, tell }
}

import { computed, watch } from 'vue'
import { authorPage } from '@/api/author'
import { applyToPublish } from '@/api/authorCentre'
import { videoSettings } from '@/api/video'
import { PermissionState } from '@/api/works'
import { useAnswer } from '@/composables/useAnswer'
import { foundIn, useOnce } from '@/composables/useOnce'
import { currentRoute, modal } from '@/shell'
import { useStore } from '@/store'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { goLogin } from '@/utils/goLogin'
import { useFollow } from '../../component/useFollow'
import type { Notice } from './permission'

/** An author's profile, with the functions to follow the author and to apply for the right to publish. Without an id: the member's own profile. */
export const useAuthor = (author_id: string) => {
  const { data: authorInfo, hasFailed, load: getAuthorInfo, forget } = useAnswer(() => authorPage(author_id || undefined))
  watch(() => useStore().loginSessionVersion, forget)

  const { data: settings } = useAnswer(() => videoSettings('video_switch', 'live_switch'), { immediate: true, onRefused: () => {} })
  const hasVideos = computed(() => settings.value?.video_switch === '1')
  const hasLives = computed(() => settings.value?.live_switch === '1')

  const followAuthor = useFollow()
  const follow = async () => {
    if (!useStore().hasLogin) return goLogin(currentRoute())
    const done = await followAuthor(authorInfo.value!)
    if (!done) return
    msg(done.msg, 'none', 500)
    await getAuthorInfo()
  }

  const { run } = useOnce()
  const tell = async ({ title, content, confirmText }: Notice) => {
    const isSure = await modal({ title: L(title), content, confirmText: L(confirmText ?? '确定'), showCancel: Boolean(confirmText) })
    if (!isSure || !confirmText) return
    const done = await run({ send: applyToPublish, find: () => foundIn(authorPage(), ({ permissionState }) => permissionState === PermissionState.InReview, '') })
    msg(done?.msg)
    await getAuthorInfo()
  }
  return { authorInfo, hasFailed, getAuthorInfo, hasVideos, hasLives, follow, tell }
}

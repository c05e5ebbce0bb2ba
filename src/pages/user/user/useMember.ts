import { reactive, ref, watch } from 'vue'
import { getInfo } from '@/api/member'
import { authorPage, type Author } from '@/api/author'
import { videoSettings } from '@/api/video'
import { stopPullDownRefresh } from '@/shell'
import { useStore } from '@/store'
import { msg } from '@/utils/common'
import { askAsMember } from './askAsMember'

/** Keeps the store's figures of the member fresh, and what decides on the works and lives of an author. */
export const useMember = () => {
  const store = useStore()
  const authorInfo = ref<Author>()
  const setting = reactive({ video_switch: '', live_switch: '' })
  watch(() => store.loginSessionVersion, () => void (authorInfo.value = undefined))

  const readFigures = async () => {
    const answer = await askAsMember(getInfo)
    stopPullDownRefresh()
    if (answer?.state !== 200) return msg(answer?.msg)
    store.setUserCenterData({ ...store.userCenterData, ...answer.data })
  }
  const readAuthor = async () => {
    const answer = await askAsMember(authorPage)
    if (answer?.state === 200) authorInfo.value = answer.data
  }
  const refreshMember = () => Promise.all([readFigures(), readAuthor()])

  const readVideoSettings = async () => {
    const answer = await videoSettings(['video_switch', 'live_switch']).catch(() => undefined)
    if (answer?.state !== 200) return
    for (const { name, value } of answer.data) setting[name === 'video_switch' ? name : 'live_switch'] = value
  }
  return { authorInfo, setting, refreshMember, readVideoSettings }
}

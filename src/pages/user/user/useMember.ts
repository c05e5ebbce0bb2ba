import { computed, watch } from 'vue'
import { authorPage } from '@/api/author'
import { getInfo } from '@/api/member'
import { videoSettings } from '@/api/video'
import { useAnswer } from '@/composables/useAnswer'
import { useMemberData } from '@/composables/useMemberData'
import { useStore } from '@/store'

/** Reads the member's figures into the store, and the data that decides whether links to videos and live rooms are shown. */
export const useMember = () => {
  const { load: readFigures } = useMemberData(getInfo)
  const { data: authorInfo, load: readAuthor, forget } = useAnswer(() => authorPage(), { ofMember: true, onRefused: () => {} })
  watch(() => useStore().loginSessionVersion, forget)
  const refreshMember = () => Promise.all([readFigures(), readAuthor()])

  const { data: settings, load: readVideoSettings } = useAnswer(() => videoSettings('video_switch', 'live_switch'), { ofMember: true, onRefused: () => {} })
  const setting = computed(() => settings.value ?? {})
  return { authorInfo, setting, refreshMember, readVideoSettings }
}

import { computed, ref, watchEffect } from 'vue'
import type { Id } from '@/api/goods'
import { updateClickNum, videoFeed, WorkState, type WorkDetail } from '@/api/works'
import { usePagedList } from '@/composables/usePagedList'
import { useFollow } from '@/extra/component/useFollow'
import { useWorkLike } from '@/extra/component/useLike'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'
import { ifLost } from '@/utils/ifLost'

/** A video in the feed. `detail` is loaded when the video comes near the screen. */
export interface Slide { video_id: Id, detail?: WorkDetail }

/** The opened video, and the further ones that the server sends, three at a time. */
export const useFeed = ({ video_id, labelId }: { video_id: Id, labelId: Id }) => {
  const videoList = ref<Slide[]>([{ video_id }])
  const curVideoIndex = ref(0)
  const current = computed(() => videoList.value[curVideoIndex.value]!)

  const viewed = new Set<Id>()
  watchEffect(() => {
    const { video_id: id, detail } = current.value
    if (detail?.videoInfo.state !== WorkState.Published || viewed.has(id)) return
    viewed.add(id)
    void updateClickNum(id).catch(ifLost)
  })

  const add = (id: Id) => {
    if (!videoList.value.some((slide) => String(slide.video_id) === String(id))) videoList.value.push({ video_id: id })
  }
  const { state, loadMore } = usePagedList((page) => videoFeed({ videoId: video_id, labelId, ...page }), {
    pageSize: 3,
    onRefused: () => {},
    onData: ({ list }) => list?.forEach((row) => add(row.videoId)),
  })
  /** At most one more video follows the current one. */
  const isNearEnd = () => curVideoIndex.value >= videoList.value.length - 2
  /** Loads more videos near the end of the feed, also after a failure. */
  const retry = () => void (isNearEnd() && loadMore())

  const changeTo = (index: number) => {
    if (index === curVideoIndex.value || !videoList.value[index]) return
    curVideoIndex.value = index
    const isLast = index === videoList.value.length - 1
    if (isLast && state.value === 'no_more_data') msg(L('已经到底了'))
    else retry()
  }

  const likeWork = useWorkLike()
  const like = ({ videoInfo }: WorkDetail, id: Id) =>
    videoInfo.state === WorkState.Published ? likeWork(videoInfo, id) : msg(L('该视频未审核通过,不能点赞哦～'))

  const collect = useFollow(() => videoList.value.flatMap(({ detail }) => detail?.authorInfo ?? []))

  return { videoList, curVideoIndex, current, changeTo, retry, like, collect }
}

import { computed, ref } from 'vue'
import { followAuthor, type AuthorRow } from '@/api/author'
import type { Id } from '@/api/goods'
import { likeWork, updateClickNum, videoFeed, workDetail, type WorkDetail } from '@/api/works'
import { useBusy } from '@/composables/useBusy'
import { usePagedList } from '@/composables/usePagedList'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

/** A video of the feed; its detail is on its way while there is none. */
export interface Slide { video_id: Id, detail?: WorkDetail }

/** The opened video and what the mall has to follow it, three at a time. */
export const useFeed = ({ video_id, labelId }: { video_id: Id, labelId: Id }) => {
  const videoList = ref<Slide[]>([])
  const curVideoIndex = ref(0)
  const current = computed(() => videoList.value[curVideoIndex.value]!)

  const viewed = new Set<Id>()
  const countView = ({ video_id: id, detail }: Slide) => {
    if (detail?.videoInfo.state !== 2 || viewed.has(id)) return
    viewed.add(id)
    void updateClickNum(id).catch(() => {})
  }

  const add = async (id: Id) => {
    if (videoList.value.some((slide) => String(slide.video_id) === String(id))) return
    videoList.value.push({ video_id: id })
    const slide = videoList.value.at(-1)!
    const answer = await workDetail(id).catch(() => undefined)
    if (answer?.state !== 200) return
    slide.detail = answer.data
    if (slide === current.value) countView(slide)
  }
  void add(video_id)

  const { state, loadMore } = usePagedList((page) => videoFeed({ videoId: video_id, labelId, ...page }), {
    pageSize: 3,
    onRefused: () => {},
    onData: ({ list }) => list?.forEach((row) => void add(row.videoId)),
  })

  const changeTo = (index: number) => {
    if (index === curVideoIndex.value || !videoList.value[index]) return
    curVideoIndex.value = index
    countView(current.value)
    const isLast = index === videoList.value.length - 1
    if (index >= videoList.value.length - 2 && state.value === 'allow_loading_more') void loadMore()
    else if (isLast && state.value === 'no_more_data') msg(L('已经到底了'))
  }

  const { run } = useBusy()
  const like = ({ videoInfo }: WorkDetail, id: Id) => run(async () => {
    if (videoInfo.state !== 2) return msg(L('该视频未审核通过,不能点赞哦～'))
    const answer = await likeWork(id)
    if (answer.state !== 200) return msg(answer.msg)
    videoInfo.likeNum += videoInfo.isLike ? -1 : 1
    videoInfo.isLike = videoInfo.isLike ? 0 : 1
  })

  /** Follows an author, or no longer: every video of theirs shows it. */
  const collect = ({ authorId, isFollow }: AuthorRow) => run(async () => {
    const answer = await followAuthor(authorId, !isFollow)
    if (answer.state !== 200) return msg(answer.msg)
    for (const { detail } of videoList.value) {
      if (detail && String(detail.authorInfo.authorId) === String(authorId)) detail.authorInfo.isFollow = isFollow ? 0 : 1
    }
  })

  return { videoList, curVideoIndex, current, changeTo, like, collect }
}

import { computed, ref } from 'vue'
import { followAuthor, type AuthorRow } from '@/api/author'
import type { Id } from '@/api/goods'
import { updateClickNum, videoFeed, workDetail, type WorkDetail } from '@/api/works'
import { useBusy } from '@/composables/useBusy'
import { usePagedList } from '@/composables/usePagedList'
import { useWorkLike } from '@/extra/component/useLike'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

/** A video of the feed; its detail is on its way while there is neither that nor a reason. */
export interface Slide {
  video_id: Id
  detail?: WorkDetail
  /** Why it can't be shown. */
  failure?: string
}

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

  const load = async (slide: Slide) => {
    slide.failure = undefined
    const answer = await workDetail(slide.video_id).catch(() => undefined)
    if (answer?.state !== 200) return void (slide.failure = answer?.msg || L('页面加载失败'))
    slide.detail = answer.data
    if (slide === current.value) countView(slide)
  }
  const add = (id: Id) => {
    if (videoList.value.some((slide) => String(slide.video_id) === String(id))) return
    videoList.value.push({ video_id: id })
    void load(videoList.value.at(-1)!)
  }
  add(video_id)

  const { state, loadMore } = usePagedList((page) => videoFeed({ videoId: video_id, labelId, ...page }), {
    pageSize: 3,
    onRefused: () => {},
    onData: ({ list }) => list?.forEach((row) => add(row.videoId)),
  })

  /** Asks again for what the network has kept back: the video, those after it, or both. */
  const retry = () => {
    if (current.value.failure) void load(current.value)
    if (curVideoIndex.value >= videoList.value.length - 2) void loadMore()
  }

  const changeTo = (index: number) => {
    if (index === curVideoIndex.value || !videoList.value[index]) return
    curVideoIndex.value = index
    countView(current.value)
    const isLast = index === videoList.value.length - 1
    if (index >= videoList.value.length - 2 && state.value !== 'no_more_data') void loadMore()
    else if (isLast && state.value === 'no_more_data') msg(L('已经到底了'))
  }

  const likeWork = useWorkLike()
  const like = ({ videoInfo }: WorkDetail, id: Id) =>
    videoInfo.state === 2 ? likeWork(videoInfo, id) : msg(L('该视频未审核通过,不能点赞哦～'))

  const { run } = useBusy()
  /** Follows an author, or no longer: every video of theirs shows it. */
  const collect = ({ authorId, isFollow }: AuthorRow) => run(async () => {
    const { state: code, data, msg: text } = await followAuthor(authorId, !isFollow)
    if (code !== 200) return msg(text)
    for (const { detail } of videoList.value) {
      if (String(detail?.authorInfo.authorId) !== String(authorId)) continue
      const author = detail!.authorInfo
      Object.assign(author, { isFollow: isFollow ? 0 : 1, fansNum: data?.FansNum ?? author.fansNum })
    }
  })

  return { videoList, curVideoIndex, current, changeTo, retry, like, collect }
}

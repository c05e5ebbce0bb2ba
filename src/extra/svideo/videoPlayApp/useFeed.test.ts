import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { followAuthor } from '@/api/author'
import type { Id } from '@/api/goods'
import { videoFeed, workDetail } from '@/api/works'
import { useFeed } from './useFeed'

vi.mock(import('@/api/author'), () => ({ followAuthor: vi.fn() }))
vi.mock(import('@/api/works'), () => ({ workDetail: vi.fn(), videoFeed: vi.fn(), likeWork: vi.fn(), updateClickNum: vi.fn(async () => ({ state: 200, msg: '', data: null })) }))

const good = <Data>(data: Data) => ({ state: 200, msg: '', data })
const lost = () => Promise.reject(new Error('lost'))
/** Two videos of one author, then one of another. */
const detailOf = (id: Id) => good({ videoInfo: { state: 2 }, authorInfo: { authorId: Number(id) < 3 ? 7 : 8, isFollow: 0, fansNum: 5 } }) as never

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  vi.mocked(workDetail).mockImplementation(async (id) => detailOf(id))
  vi.mocked(videoFeed).mockResolvedValue(good({ list: [{ videoId: 2, authorId: 7 }, { videoId: 3, authorId: 8 }], pagination: { current: 1, pageSize: 3, total: 2 } }))
})
const open = async () => {
  const feed = effectScope().run(() => useFeed({ video_id: 1, labelId: '' }))!
  await vi.waitFor(() => expect(feed.videoList.value.every(({ detail, failure }) => detail ?? failure)).toBe(true))
  return feed
}

it('brings the video, and those after it, once the network is back', async () => {
  vi.mocked(workDetail).mockImplementationOnce(lost)
  vi.mocked(videoFeed).mockImplementationOnce(lost)
  const feed = await open()
  expect(feed.videoList.value).toEqual([{ video_id: 1, failure: '页面加载失败' }])
  feed.retry()
  await vi.waitFor(() => expect(feed.videoList.value.map(({ detail }) => detail?.videoInfo.state)).toEqual([2, 2, 2]))
  expect(feed.current.value.failure).toBeUndefined()
})

it('shows on every video of an author that the viewer follows, and how many do', async () => {
  vi.mocked(followAuthor).mockResolvedValue(good({ FansNum: 6 }))
  const feed = await open()
  await feed.collect(feed.current.value.detail!.authorInfo)
  expect(feed.videoList.value.map(({ detail }) => [detail!.authorInfo.isFollow, detail!.authorInfo.fansNum])).toEqual([[1, 6], [1, 6], [0, 5]])
})

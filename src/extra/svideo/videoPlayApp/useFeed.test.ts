import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { followAuthor } from '@/api/author'
import { videoFeed, type WorkDetail } from '@/api/works'
import { TransportError } from '@/shell'
import { useFeed } from './useFeed'

vi.mock(import('@/shell'), async (shell) => ({ ...await shell(), useMissingPart: () => ({ report: () => {}, clear: () => {} }) }))
vi.mock(import('@/api/author'), () => ({ followAuthor: vi.fn(), authorPage: vi.fn() }))
vi.mock(import('@/api/works'), async (api) => ({ ...await api(), workDetail: vi.fn(), videoFeed: vi.fn(), likeWork: vi.fn(), updateClickNum: vi.fn(async () => ({ state: 200, msg: '', data: null })) }))

const good = <Data>(data: Data) => ({ state: 200, msg: '', data })

it('continues after a network error, and marks all videos of an author as followed', async () => {
  vi.mocked(videoFeed)
    .mockRejectedValueOnce(new TransportError('lost'))
    .mockResolvedValue(good({ list: [{ videoId: 2, authorId: 7 }, { videoId: 3, authorId: 8 }], pagination: { current: 1, pageSize: 3, total: 2 } }))
  const { videoList, retry, collect } = effectScope().run(() => useFeed({ video_id: 1, labelId: '' }))!
  await vi.waitFor(() => {
    retry()
    expect(videoList.value).toHaveLength(3)
  })

  // Two videos of one author, then one of another.
  for (const slide of videoList.value) {
    slide.detail = { videoInfo: { state: 2 }, authorInfo: { authorId: Number(slide.video_id) < 3 ? 7 : 8, isFollow: 0, fansNum: 5 } } as WorkDetail
  }
  vi.mocked(followAuthor).mockResolvedValue(good({ FansNum: 6 }))
  await collect(videoList.value[0]!.detail!.authorInfo)
  expect(videoList.value.map(({ detail }) => [detail!.authorInfo.isFollow, detail!.authorInfo.fansNum])).toEqual([[true, 6], [true, 6], [0, 5]])
})

import { LiveState } from '@/api/codes/live'
import { PermissionState, VideoType, WorkState } from '@/api/codes/works'
import type { OwnWork } from '@/api/publish'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Actions } from '../mall'
import type { Work } from '../records'
import { goodsRow } from '../rules/goodsRow'
import { authorOf } from '../rules/media'
import { storeOf } from '../rules/stores'
import { liveLabels, workLabels } from '../seed/media'

const ownWork = ({ mall, member, data }: Context) =>
  mall.works.find((work) => work.videoId === Number(data.videoId) && work.authorId === member.memberId) ?? refuse('作品不存在')

const goodsIdsOf = ({ mall, data }: Context) => (data.goodsIds ?? '').split(',').filter(Boolean).map(Number)
  .filter((id) => mall.goods.some(({ goodsId }) => goodsId === id) || refuse('商品不存在'))

/** Pictures with their sizes: all pictures of an article, or the cover of a short video. */
const imagesOf = ({ videoImage, imageInfo, videoThemeImage, width, height }: Record<string, string>): Work['images'] => {
  if (!videoImage) return [{ path: videoThemeImage, width: Number(width), height: Number(height) }]
  const sizes = JSON.parse(imageInfo) as { width: number, height: number }[]
  const paths = videoImage.split(',')
  if (sizes.length !== paths.length) refuse('图片信息有误')
  return paths.map((path, index) => ({ path, ...sizes[index]! }))
}

/** Reads a submitted work, which then awaits its review. The author needs the permission to publish. */
const sentWork = (context: Context) => {
  const { mall, member, data, now } = context
  if (authorOf(mall, member.memberId).permissionState !== PermissionState.Granted) refuse('您还没有发布权限')
  if (!data.videoName?.trim() || !data.labelId) refuse('请完善作品信息')
  return {
    videoType: Number(data.type) === VideoType.Article ? VideoType.Article : VideoType.Video,
    videoName: data.videoName,
    introduction: data.introduction,
    labelId: Number(data.labelId),
    images: imagesOf(data),
    videoPath: data.videoPath ?? '',
    content: data.content ?? '',
    goodsIds: goodsIdsOf(context),
    state: WorkState.InReview,
    remark: '',
    createTime: now,
  } satisfies Partial<Work>
}

const detail = (context: Context): OwnWork => {
  const { mall, origin } = context
  const work = ownWork(context)
  const [cover] = work.images
  return {
    videoName: work.videoName,
    introduction: work.introduction,
    labelId: work.labelId,
    labelName: workLabels.find(({ labelId }) => labelId === work.labelId)!.labelName,
    goodsList: work.goodsIds.map((id) => goodsRow(mall, mall.goods.find(({ goodsId }) => goodsId === id)!)),
    ...work.videoType === VideoType.Video
      ? { videoPathUrl: origin + work.videoPath, videoPath: work.videoPath, videoThemeImageUrl: origin + cover!.path, videoThemeImage: cover!.path, width: cover!.width, height: cover!.height }
      : {
          videoImageUrl: work.images.map(({ path }) => origin + path),
          videoImage: work.images.map(({ path }) => path).join(),
          imageInfo: JSON.stringify(work.images.map(({ width, height }) => ({ width, height }))),
          videoContent: work.content,
        },
  }
}

const announce = (context: Context) => {
  const { mall, member, data } = context
  const { authorId, storeId, liveState } = authorOf(mall, member.memberId)
  if (!storeId || !liveState) refuse('您还没有直播权限')
  const liveId = Math.max(...mall.lives.map((live) => live.liveId)) + 1
  mall.lives.unshift({
    liveId,
    authorId,
    storeId,
    shopType: storeOf(mall, storeId).shopType,
    liveName: data.liveName,
    liveCover: data.liveCover,
    liveNotice: data.liveNotice,
    labelId: Number(data.labelId),
    liveState: LiveState.Announced,
    trailerTime: new Date(data.liveTrailerTimes.replace(' ', 'T')).getTime(),
    streams: [],
    replays: [],
    goodsIds: goodsIdsOf(context),
    hasSlideshow: false,
    viewingNum: 0,
    popularityNum: 0,
  })
  return liveId
}

export const actions: Actions = {
  reviewWork: {
    label: '审核作品（2 通过，3 拒绝，4 隐藏）',
    fields: { videoId: '3', state: '2', remark: '' },
    run: (mall, { videoId, state, remark }) => {
      const work = mall.works.find((row) => row.videoId === Number(videoId)) ?? refuse('作品不存在')
      Object.assign(work, { state: Number(state), remark })
    },
  },
}

export const endpoints: Endpoints = {
  'GET v3/video/front/video/labelList': () => ({ list: workLabels }),
  'GET v3/video/front/video/detail': detail,
  'POST v3/video/front/video/releaseVideo': (context) => {
    const { mall, member } = context
    const videoId = Math.max(...mall.works.map((work) => work.videoId)) + 1
    mall.works.unshift({ ...sentWork(context), videoId, authorId: member.memberId, clickNum: 0, earlierLikes: 0, goodsClicks: {} })
    return told('发布成功')
  },
  'POST v3/video/front/video/editVideo': (context) => {
    Object.assign(ownWork(context), sentWork(context))
    return told('编辑成功')
  },

  'GET v3/video/front/video/live/labelList': () => liveLabels,
  'POST v3/video/front/video/live/publishLive': announce,
  'POST v3/video/front/video/live/getLivePath': ({ mall, member, data }) => {
    const live = mall.lives.find(({ liveId, authorId }) => liveId === Number(data.liveId) && authorId === member.memberId) ?? refuse('直播不存在')
    return { livePath: `rtmp://push.lumenda.example/live/${live.liveId}?key=demo` }
  },
}

import type { Id } from '@/api/goods'
import { VideoType } from '@/api/works'
import { openPage } from '@/shell'
import { videoPlayNav } from '@/utils/common'

/** Opens a short video in the player, or an article on its page. After the video, the player continues with videos that have the label `curLabelId`. */
export const openWork = ({ videoId, videoType }: { videoId: Id, videoType: VideoType }, from: { author_id?: Id, curLabelId?: Id } = {}) => {
  if (videoType === VideoType.Video) videoPlayNav({ video_id: videoId, ...from })
  else openPage('/extra/graphic/graphicDetail', { video_id: videoId, author_id: from.author_id })
}

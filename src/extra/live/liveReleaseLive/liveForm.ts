import type { Label } from '@/api/live'
import { localTime, mallNow, type UploadedFile } from '@/utils/common'

export const startPattern = 'yyyy-MM-dd hh:mm:ss'

/** Two minutes from now, as it takes a while to fill in the form. */
export const earliestStart = () => new Date(mallNow() + 120_000)

export interface LiveForm {
  live_name: string
  cover?: UploadedFile
  selectLabel?: Label
  /** "2025-06-01 20:00:00" */
  selectTimes: string
  live_notice: string
}

/** Error message for the first invalid field; empty if the live stream can be announced. */
export const faultOf = ({ live_name, cover, selectLabel, selectTimes, live_notice }: LiveForm, now: number) => {
  if (!live_name.trim()) return '请输入标题'
  if (!cover) return '请上传封面图片'
  if (!selectLabel) return '请选择直播标签'
  const start = localTime(selectTimes)
  if (!start) return '请选择直播时间'
  if (start.getTime() < now) return '选择的直播时间小于当前时间'
  return live_notice ? '' : '请填写直播公告'
}

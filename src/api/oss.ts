import { AnswerState } from '@/api/codes/answer'
import config from '@/config'
import { TransportError } from '@/shell'
import { L } from '@/utils/base'
import { msg, type UploadedFile } from '@/utils/common'
import { upload, type Answer } from '@/utils/request'

type Source = 'headImg' | 'evaluate' | 'afterSale' | 'goods' | 'video'

/** Uploads a member's file; `source` is its purpose. */
export const uploadForMember = (filePath: string, source: Source) =>
  upload<Answer<UploadedFile>>('member', { url: `${config.apiUrl}v3/oss/front/upload`, name: 'file', formData: { source }, filePath })

const unlessLost = (error: unknown) => {
  if (error instanceof TransportError) return { state: AnswerState.Refused, msg: L('网络异常，请稍后重试'), data: undefined }
  throw error
}

/** Uploads several files at once. Returns those that succeeded, and shows an error message if one failed. */
export const uploadAllForMember = async (files: { path: string }[], source: Source) => {
  const answers = await Promise.all(files.map(({ path }) => uploadForMember(path, source).catch(unlessLost)))
  msg(answers.find(({ state }) => state !== 200)?.msg)
  return answers.flatMap(({ state, data }) => state === 200 && data ? data : [])
}

import config from '@/config'
import { TransportError } from '@/shell'
import { L } from '@/utils/base'
import { msg, type UploadedFile } from '@/utils/common'
import { upload, type Answer } from '@/utils/request'

type Source = 'headImg' | 'evaluate' | 'afterSale' | 'goods' | 'video'

/** Stores a member's file for the use that `source` names. */
export const uploadForMember = (filePath: string, source: Source) =>
  upload<Answer<UploadedFile>>('member', { url: `${config.apiUrl}v3/oss/front/upload`, name: 'file', formData: { source }, filePath })

const unlessLost = (error: unknown) => {
  if (error instanceof TransportError) return { state: 255, msg: L('网络异常，请稍后重试'), data: undefined }
  throw error
}

/** The same for several files at once. Gives those that have arrived, and tells the user why another one hasn't. */
export const uploadAllForMember = async (files: { path: string }[], source: Source) => {
  const answers = await Promise.all(files.map(({ path }) => uploadForMember(path, source).catch(unlessLost)))
  msg(answers.find(({ state }) => state !== 200)?.msg)
  return answers.flatMap(({ state, data }) => state === 200 && data ? data : [])
}

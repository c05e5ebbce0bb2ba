import { uploadForMember } from '@/api/oss'
import { compressImage, hideLoading, imageInfo, pickFiles, showLoading } from '@/shell'
import { getCurLanguage as L } from '@/utils/base'
import type { PictureBody } from '@/utils/chat/bodies'
import { isTooLarge, msg } from '@/utils/common'

const mostPixels = 4_000_000

/** A smaller file of the same picture. */
const mpCompress = async (path: string) => {
  const { width, height } = await imageInfo(path)
  const scale = Math.min(1, Math.sqrt(mostPixels / (width * height)))
  const { target } = await compressImage(path, { width: Math.floor(width * scale), height: Math.floor(height * scale), quality: 80 })
  return target
}

/** Lets the user choose or take a picture and stores it; undefined when there is none to send. */
export const uploadPic = async (source: 'album' | 'camera'): Promise<PictureBody | undefined> => {
  const [file] = await pickFiles({ accept: 'image/*', source }).catch(() => [])
  if (!file) return undefined
  if (isTooLarge(file)) return void msg(L('图片超过20M'))
  showLoading(L('上传中...'))
  const path = await mpCompress(file.path).catch(() => undefined)
  const answer = path && await uploadForMember(path, 'goods')
  hideLoading()
  if (!answer) return void msg(L('图片无法读取，请换一张'))
  if (answer.state !== 200 || !answer.data) return void msg(answer.msg)
  const { url, width = 0, height = 0 } = answer.data
  return { pic: url, width, height }
}

import { uploadForMember } from '@/api/oss'
import { useBusy } from '@/composables/useBusy'
import { compressImage, ifGranted, imageInfo, pickFiles } from '@/shell'
import { L } from '@/utils/base'
import type { PictureBody } from '@/utils/chat/bodies'
import { isTooLarge, msg } from '@/utils/common'

const mostPixels = 4_000_000

/** Scales a picture down and returns the path of the smaller file. */
const mpCompress = async (path: string) => {
  const { width, height } = await imageInfo(path)
  const scale = Math.min(1, Math.sqrt(mostPixels / (width * height)))
  const { target } = await compressImage(path, { width: Math.floor(width * scale), height: Math.floor(height * scale), quality: 80 })
  return target
}

/** Lets the user choose or take a picture, and uploads it. Resolves to undefined if there is no picture to send. */
export const usePicture = () => {
  const { run } = useBusy(L('上传中...'))

  const store = async (file: string): Promise<PictureBody | undefined> => {
    const path = await ifGranted(mpCompress(file))
    if (!path) return void msg(L('图片无法读取，请换一张'))
    const { state, data, msg: text } = await uploadForMember(path, 'goods')
    if (state !== 200 || !data) return void msg(text)
    const { url, width = 0, height = 0 } = data
    return { pic: url, width, height }
  }

  return async (source: 'album' | 'camera') => {
    const [file] = await ifGranted(pickFiles({ accept: 'image/*', source })) ?? []
    if (!file) return undefined
    return isTooLarge(file) ? void msg(L('图片超过20M')) : run(() => store(file.path))
  }
}

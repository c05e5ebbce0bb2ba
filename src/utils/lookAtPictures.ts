import { actionSheet, previewImages } from '@/shell'
import { L } from '@/utils/base'
import { imageUrl } from '@/utils/imageUrl'
import { saveImage } from '@/utils/saveImage'

/** Shows pictures in full screen; a long press offers to save one. */
export const lookAtPictures = (paths: string[], start = 0, failure = '保存失败，请重新尝试') => {
  const urls = paths.map(imageUrl)
  return previewImages(urls, start, async (index) => {
    if (await actionSheet([L('保存图片')]) === 0) await saveImage(urls[index]!, failure)
  })
}

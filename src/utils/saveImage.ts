import { modal, openPermissionSettings, saveToAlbum, type PhoneError } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

const refusals = [
  'saveImageToPhotosAlbum:fail:auth denied',
  'saveImageToPhotosAlbum:fail auth deny',
  'saveImageToPhotosAlbum:fail authorize no response',
]

/** Saves a picture to the album. Who refused the permission is led to the phone's settings; other failures say so. */
export const saveImage = async (path: string, failure = '') => {
  try {
    await saveToAlbum(path)
    msg(L('保存成功'))
  } catch (error) {
    if (!refusals.includes((error as PhoneError).errMsg ?? '')) return msg(L(failure))
    await modal({ title: L('提示'), content: L('需要您授权保存相册'), showCancel: false })
    await openPermissionSettings()
    await saveToAlbum(path).then(() => msg(L('保存成功'), 'success', 2000), () => msg(L('授权失败，请稍后重新获取')))
  }
}

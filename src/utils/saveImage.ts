import { modal, openPermissionSettings, saveToAlbum, type PhoneError } from '@/shell'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

const refusals = [
  'saveImageToPhotosAlbum:fail:auth denied',
  'saveImageToPhotosAlbum:fail auth deny',
  'saveImageToPhotosAlbum:fail authorize no response',
]

/** Saves a picture to the album. Without the permission, the phone's settings open; any other error shows the message `failure`. */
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

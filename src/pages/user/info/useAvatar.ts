import { uploadForMember } from '@/api/oss'
import { useBusy } from '@/composables/useBusy'
import { actionSheet } from '@/shell'
import { chooseImageWithPurpose } from '@/utils/app-permission-purpose'
import { getCurLanguage as L } from '@/utils/base'
import { msg } from '@/utils/common'

const largest = 4 * 1024 * 1024

/** Lets the member take or choose a picture; `save` gets what the mall has stored. */
export const useAvatar = (save: (path: string, url: string) => Promise<unknown>) => {
  const { run } = useBusy(L('上传中...'))

  const changeAvatar = async () => {
    const choice = await actionSheet([L('拍照'), L('从相册选择')])
    if (choice === undefined) return
    const source = choice ? 'album' : 'camera'
    // Who picks nothing, or keeps the camera to himself, changes nothing.
    const picture = await chooseImageWithPurpose(`avatar.${source}`, source).catch(() => undefined)
    if (!picture) return
    if (picture.size > largest) return msg(L('超出了图片大小限制4M'), 'none', 700)
    await run(async () => {
      const { state, msg: text, data } = await uploadForMember(picture.path, 'headImg')
      return state === 200 && data ? save(data.path, data.url) : msg(text, 'none', 700)
    })
  }
  return { changeAvatar }
}

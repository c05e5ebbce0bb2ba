import { uploadForMember } from '@/api/oss'
import { useBusy } from '@/composables/useBusy'
import { actionSheet, ifGranted } from '@/shell'
import { chooseImageWithPurpose } from '@/utils/app-permission-purpose'
import { L } from '@/utils/base'
import { msg } from '@/utils/common'

const largest = 4 * 1024 * 1024

/** Lets the member take or choose a picture. `save` receives the uploaded file's path and URL. */
export const useAvatar = (save: (path: string, url: string) => unknown) => {
  const { run } = useBusy(L('上传中...'))

  const changeAvatar = async () => {
    const choice = await actionSheet([L('拍照'), L('从相册选择')])
    if (choice === undefined) return
    const source = choice ? 'album' : 'camera'
    const picture = await ifGranted(chooseImageWithPurpose(`avatar.${source}`, source))
    if (!picture) return
    if (picture.size > largest) return msg(L('超出了图片大小限制4M'), 'none', 700)
    const stored = await run(() => uploadForMember(picture.path, 'headImg'))
    if (stored?.state === 200) await save(stored.data.path, stored.data.url)
    else msg(stored?.msg, 'none', 700)
  }
  return { changeAvatar }
}

import { actionSheet, pickFiles } from '@/shell'
import { L } from '@/utils/base'

/** Lets the user take a picture or choose some. Empty when the user cancels or refuses the permission. */
export const pickPictures = async (count = 1) => {
  const source = (['camera', 'album'] as const)[await actionSheet([L('拍照'), L('从相册选择')]) ?? -1]
  if (!source) return []
  return pickFiles({ accept: 'image/*', source, count: source === 'camera' ? 1 : count }).catch(() => [])
}

import { ifGranted, openOutside, openPage } from '@/shell'
import { videoPlayNav } from '@/utils/common'
import type { DecoItem } from '@/utils/decoLink'

/** Where a link of the promoters' home leads: to pages of theirs, or out of the app. Any other kind leads nowhere. */
export const followPromoterLink = (type: string | undefined, link: DecoItem, openLabel: (labelId: number | string | undefined) => void) => {
  const { url, link_value, info } = link
  const word = url || link_value
  if (type === 'url' && word) void ifGranted(openOutside(word))
  // The picture that the home opens with names its goods by the default product alone.
  else if (type === 'goods') openPage('/extra/tshou/goods/detail', { productId: 'imgUrl' in link ? info?.defaultProductId : info?.productId ?? info?.defaultProductId, goodsId: info?.goodsId })
  else if (type === 'category') openLabel(info?.labelId)
  else if (type === 'keyword') openPage('/extra/tshou/goods/list', { name: word })
  // Only a video itself, never a link to one.
  else if (type === 'svideo' && link.videoId) videoPlayNav({ video_id: link.videoId, label_id: link.labelId, author_id: link.authorId })
}

import { ifGranted, openOutside, openPage } from '@/shell'
import { destinationOf, type DecoItem } from '@/utils/decoLink'

/** Follows a link of the promoters' home to one of the promoters' pages, or out of the app. Other kinds of links do nothing. */
export const followPromoterLink = (type: string | undefined, link: DecoItem, openLabel: (labelId: number | string | undefined) => void) => {
  const { url, link_value, info } = link
  const word = url || link_value
  if (type === 'url' && word) void ifGranted(openOutside(word))
  // Only links in the welcome popup have an `imgUrl`. In these links, the product's id is in `defaultProductId`.
  else if (type === 'goods') openPage('/extra/tshou/goods/detail', { productId: 'imgUrl' in link ? info?.defaultProductId : info?.productId ?? info?.defaultProductId, goodsId: info?.goodsId })
  else if (type === 'category') openLabel(info?.labelId)
  else if (type === 'keyword') openPage('/extra/tshou/goods/list', { name: word })
  // Opens the items of a video block, which have a `videoId`. Other links to videos lack the `videoId` and do nothing.
  else if (type === 'svideo' && link.videoId) {
    const { path, query } = destinationOf('blocks', type, link)!
    openPage(path, query)
  }
}
